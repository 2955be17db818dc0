/*
 * Checks the message store both directly and through its React hook. The direct tests cover the
 * limit on unsent messages and the reading of paths. The hook test switches accounts back and
 * forth while holding on to the first account's update function, to show that messages stay with
 * their account.
 */
import { act, renderHook } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import type { NativeImMessageMap } from '../model/messageBudget';
import { manyMessages, receivedMessage, unsentMessage } from '../model/testing/messageFixtures';
import { activeConversationKey } from './activeConversation';
import { createNativeImMessageStore } from './messageStore';
import { useNativeImMessageStore } from './useNativeImMessageStore';

beforeAll(initI18n);

const withChat = (key: string) => (held: NativeImMessageMap) =>
  new Map(held).set(key, [receivedMessage()]);

test('the 65th unsent message is refused in the call itself, and nothing changes', () => {
  const store = createNativeImMessageStore();
  store.update(new Map([['group:g1', manyMessages(64, unsentMessage)]]));
  const held = store.getMessages();
  const listener = jest.fn();
  store.subscribe(listener);
  expect(() => store.update((all) => new Map(all).set('group:g2', [unsentMessage()]))).toThrow(
    '未发送的消息过多，请先重试或删除这些消息。',
  );
  store.update((all) => all);
  expect(store.getMessages()).toBe(held);
  expect(listener).not.toHaveBeenCalled();
});

test('each account has its own messages, and late ones of another never join them', async () => {
  const seen: number[] = [];
  const { result, rerender } = await renderHook(
    ({ accountId }: { accountId: string }) => {
      const store = useNativeImMessageStore({ accountId, address: 'a' }, '/im/groups/g0');
      // The size is noted on each render, so even a single render with the other account's chats
      // would show up, though a later one corrected it.
      seen.push(store[0].size);
      return store;
    },
    { initialProps: { accountId: '1' } },
  );
  const [, updateFirst] = result.current;
  await act(() => {
    for (let index = 0; index < 65; index++) updateFirst(withChat(`group:g${index}`));
  });
  // The chat on the screen came first, and stays all the same.
  expect([...result.current[0].keys()].at(-1)).toBe('group:g0');
  expect(result.current[0].size).toBe(64);
  // The update function stays the same across renders of one account, so it can be a dependency of
  // effects.
  expect(result.current[1]).toBe(updateFirst);

  // Forgets the sizes seen under the first account, which would otherwise fail the check for zero
  // below.
  seen.length = 0;
  await rerender({ accountId: '2' });
  // Still the first account's function, called while the second is shown.
  await act(() => updateFirst(withChat('group:late')));
  expect(new Set(seen)).toEqual(new Set([0]));
  await rerender({ accountId: '1' });
  // Coming back starts empty: neither the 64 chats from before nor the late one are there.
  expect(result.current[0].size).toBe(0);
});

test.each([
  ['/im/groups/a%2Fb/', 'group:a/b'],
  ['/im/private/u1', 'private:u1'],
  ['/im/groups/g1/settings', undefined],
  ['/im/groups/%E0%A4', undefined],
  ['/im', undefined],
])('the path %s shows the conversation %s', (path, key) => {
  expect(activeConversationKey(path)).toBe(key);
});
