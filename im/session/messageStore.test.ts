/*
 * Checks the message store by itself, without React: the limit on unsent messages, which chat is
 * dropped when there are too many, and how a path becomes a conversation key.
 */
import { initI18n } from '@/ui/i18n/i18n';
import { manyMessages, receivedMessage, unsentMessage } from '../model/testing/messageFixtures';
import { activeConversationKey } from './activeConversation';
import { createNativeImMessageStore } from './messageStore';

beforeAll(initI18n);

test('the 65th unsent message is refused in the call itself, and nothing changes', () => {
  const store = createNativeImMessageStore();
  store.update(new Map([['group:g1', manyMessages(64, unsentMessage)]]));
  const held = store.getMessages();
  const listener = jest.fn();
  store.subscribe(listener);
  expect(() => store.update((all) => new Map(all).set('group:g2', [unsentMessage()]))).toThrow(
    '未发送的消息过多，请先重试或删除这些消息。',
  );
  // An update that returns the held map ends before the budget is applied and before listeners are
  // told.
  store.update((all) => all);
  expect(store.getMessages()).toBe(held);
  expect(listener).not.toHaveBeenCalled();
});

test('the chat on the screen came first, and stays all the same', () => {
  const store = createNativeImMessageStore();
  store.setActiveConversation('group:g0');
  // g0 is written first, so by age it would be the one to go when the 65th chat exceeds the 64
  // kept.
  for (let index = 0; index < 65; index++) {
    store.update((held) => new Map(held).set(`group:g${index}`, [receivedMessage()]));
  }
  expect([...store.getMessages().keys()].at(-1)).toBe('group:g0');
  expect(store.getMessages().size).toBe(64);
});

// `%E0%A4` is a cut-off UTF-8 sequence that can't be decoded; it has to give no key instead of an
// exception.
test.each([
  ['/im/groups/a%2Fb/', 'group:a/b'],
  ['/im/private/u1', 'private:u1'],
  ['/im/groups/g1/settings', undefined],
  ['/im/groups/%E0%A4', undefined],
  ['/im', undefined],
])('the path %s shows the conversation %s', (path, key) => {
  expect(activeConversationKey(path)).toBe(key);
});
