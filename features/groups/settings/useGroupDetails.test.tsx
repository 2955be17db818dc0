/*
 * Guards against needless drawing: a new message in the group must not make useGroupDetails draw
 * again. The test runs the hook against a started chat world, lets it settle, notes the number of
 * draws, then has a friend write.
 */
import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { NativeImContext } from '@/im/session/nativeImStore';
import { delay } from '@/platform/clock/delay';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { useGroupDetails } from './useGroupDetails';

// No navigator surrounds the hook here, so focus is fixed to true.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('a message in the group draws nothing anew on its page', async () => {
  initI18n();
  const world = await startChatWorld();
  const phone = await world.open();
  const { id } = world.createGroup();
  const { friend } = world.messaging;
  // Waits until the message has reached the phone's row, then 100 ms more for draws that come
  // late.
  const write = (text: string) =>
    act(async () => {
      friend.write(text, { in: id });
      await world.until(() => phone.rowOf('group', id)?.latest?.text === text);
      await delay(100);
    });
  await write('Hello');
  let draws = 0;
  const page = renderHook(
    () => {
      draws += 1;
      return useGroupDetails(id);
    },
    {
      wrapper: ({ children }: { children: ReactNode }) => (
        <NativeImContext value={phone.store}>{children}</NativeImContext>
      ),
    },
  );
  await waitFor(() => expect(page.result.current.settings.verified).toBe(true));
  await waitFor(() => expect(page.result.current.conversation.loading).toBe(false));
  await act(() => delay(100));
  // Noted only after both loads, whose own draws would else be blamed on the message.
  const before = draws;
  await write('One more');
  expect(draws).toBe(before);
  page.unmount();
  phone.end();
  await world.end();
});
