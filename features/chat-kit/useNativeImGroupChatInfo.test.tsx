/*
 * Runs the group chat hook against a messaging world started for these tests, and checks what it
 * tells and how many requests it costs. The tests share one world and one phone, but each creates
 * its own group. Requests are counted from the moment a chat is opened.
 */
import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { NativeImContext } from '@/im/session/nativeImStore';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { useNativeImGroupChatInfo } from './useNativeImGroupChatInfo';

// No navigator surrounds the hook, so the screen is simply said to be in front.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

type World = Awaited<ReturnType<typeof startChatWorld>>;
type Phone = Awaited<ReturnType<World['open']>>;

let world: World;
let phone: Phone;
beforeAll(async () => {
  world = await startChatWorld();
  phone = await world.open();
});
afterAll(() => {
  // The phone was opened from the world, so it ends first. The world's result is returned so that
  // Jest can wait for it.
  phone.end();
  return world.end();
});

/**
 * Real time passes inside act, so state changes that arrive meanwhile are applied before the test
 * goes on.
 */
const wait = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));

/** The user is a plain member of the friend's group. */
function createGroup() {
  const { friend, groups, desk, people } = world.messaging;
  const group = groups.create(friend.person);
  const user = people.get(world.userId);
  desk.join(user, group);
  return { group, user, owner: friend.person };
}

async function openChat(groupId: string, messages: readonly NativeImMessage[] = []) {
  // The world's list of requests grows through all the tests; this index leaves out those made
  // before the chat was opened.
  const start = world.requests.length;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={phone.store}>
      <NativeImSceneActivityContext value={{ selected: true, visible: true }}>
        {children}
      </NativeImSceneActivityContext>
    </NativeImContext>
  );
  const chat = renderHook(() => useNativeImGroupChatInfo(groupId, messages), { wrapper });
  /** The calls about this group since the chat was opened. */
  const asked = () => {
    const paths = world.requests.slice(start).map(({ path }) => path);
    return {
      context: paths.filter((path) => path.endsWith(`${groupId}/context`)).length,
      members: paths.filter((path) => path.endsWith('/group-members')).length,
    };
  };
  // Both waits must pass before the chat is handed out, so a test begins with access and members
  // settled.
  await waitFor(() => expect(chat.result.current.canRead).toBe(true));
  await waitFor(() => expect(chat.result.current.membersLoaded).toBe(true));
  return { ...chat, asked };
}

test('an opened group asks once for itself and once for its senders, and not again when reopened', async () => {
  const { group, owner } = createGroup();
  await wait(300);
  const messages = [receivedMessage({ senderUserId: owner.userId })];
  const first = await openChat(group.id, messages);
  expect(first.result.current).toMatchObject({ canCompose: true, canManage: false });
  expect(first.result.current.membersById.get(owner.userId)?.role).toBe('owner');
  expect(first.asked()).toEqual({ context: 1, members: 1 });
  first.unmount();
  const again = await openChat(group.id, messages);
  // A needless request could come a little late; counting at once would miss it.
  await wait(50);
  expect(again.asked()).toEqual({ context: 0, members: 0 });
});

test('who is muted is told at once, and may write again when that ends', async () => {
  const { group, user, owner } = createGroup();
  await wait(300);
  const { result } = await openChat(group.id);
  // The mute runs out by itself after 1.5 seconds, so the test sees its start and its end with no
  // second call to the desk.
  const until = Date.now() + 1500;
  world.messaging.desk.mute(owner, group, user, until);
  await waitFor(() =>
    expect(result.current.sendRestriction).toEqual({ kind: 'memberMuted', until }),
  );
  await waitFor(() => expect(result.current.canCompose).toBe(true));
});

test('a burst of changes costs a few requests, not one for each', async () => {
  const { group, user } = createGroup();
  await wait(300);
  const { asked, result } = await openChat(group.id);
  // Twenty announcements, each naming members and access, follow one another by about 10 ms. One
  // request for each would make 20 of either kind; the limit of 4 also includes those made on
  // opening.
  for (let count = 0; count < 20; count += 1) {
    world.messaging.desk.announce(group, ['members', 'access'], [user]);
    await wait(10);
  }
  // Requests put off until after the burst must be in the count as well.
  await wait(1200);
  await waitFor(() => expect(result.current.canCompose).toBe(true));
  const { context, members } = asked();
  expect(context).toBeLessThanOrEqual(4);
  expect(members).toBeLessThanOrEqual(4);
});
