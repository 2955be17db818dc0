/*
 * Mounts the messaging home in a test router and checks that two quick presses lead to the second
 * conversation. The open helper fills a store with a signed-in state and three group chats, then
 * renders the screen beside a stub chat route. The test presses two rows, lets fake time pass, and
 * reads the path and the recorded load call.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { conversationKey } from '@/im/model/conversationKey';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { createNativeImWriter } from '@/im/session/nativeImWriter';
import { messagingPayload } from '@/im/session/testing/signIn';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { initI18n } from '@/ui/i18n/i18n';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { NativeImHomeScreen } from './NativeImHomeScreen';

// Nothing is laid out in a test, and the list draws only what it has room for.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  // The viewport is 400 by 900 and each item 72 high, so the three rows take 216 and all of them
  // are drawn and can be found.
  const layout = { x: 0, y: 0, width: 400, height: 900 };
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: () => layout,
    measureFirstChildLayout: () => layout,
    measureItemLayout: () => ({ ...layout, height: 72 }),
  };
});

beforeAll(() => {
  initI18n();
  // Requests stay pending for good, so no reply can change the state halfway through a test.
  setHttpHandler(() => new Promise(() => undefined));
});
afterAll(resetHttp);

/**
 * The latest message repeats the kind and target of its row, and the key is built from the same
 * two values.
 */
const row = (targetId: string, sentTime: number) => ({
  key: conversationKey('group', targetId),
  kind: 'group' as const,
  targetId,
  unreadCount: 0,
  mentionCount: 0,
  pinned: false,
  latest: receivedMessage({
    conversationKind: 'group',
    targetId,
    sentTime,
    text: `At ${sentTime}`,
  }),
});

function open() {
  // Each call builds its own store, so nothing carries over from one test to another.
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const loadConversation = jest.fn(async () => undefined);
  // With a payload in the store the home passes over its activation state and can reach the list.
  writer.write({
    payload: messagingPayload('me'),
    walletIdentityStatus: 'ready',
    connection: 'connected',
    groups: ['a', 'b', 'c'].map((id) => ({ id, name: `Group ${id}` })),
    loadConversation,
  });
  // The rows carry only ids. Their names come from the groups written above, matched by targetId,
  // which is why row 'a' is found as 'Group a'.
  writer.setSdkConversations([row('a', 3), row('b', 2), row('c', 1)]);
  const app = renderRouter(
    {
      // The store is provided in the layout, so it surrounds both routes.
      _layout: () => (
        <UiKitProvider>
          <NativeImContext value={store}>
            <Stack />
          </NativeImContext>
        </UiKitProvider>
      ),
      'im/index': NativeImHomeScreen,
      'im/groups/[groupId]': () => <Text>Chat</Text>,
    },
    { initialUrl: '/im' },
  );
  return { writer, loadConversation, getPathname: app.getPathname };
}

test('of two taps in a row the second one counts', async () => {
  const { getPathname, loadConversation } = open();
  // Both presses come before any fake time passes. The 200 ms afterwards let waiting timers and
  // promises run inside act, so the path has settled when it is read.
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Group a' }));
    fireEvent.press(screen.getByRole('button', { name: 'Group b' }));
    await jest.advanceTimersByTimeAsync(200);
  });
  expect(getPathname()).toBe('/im/groups/b');
  // One fitting call is enough here, and options besides localOnly are left open; the path above
  // is what tells which tap won.
  expect(loadConversation).toHaveBeenCalledWith(
    'group',
    'b',
    expect.objectContaining({ localOnly: true }),
  );
});
