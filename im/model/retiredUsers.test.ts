/*
 * Checks that retired users vanish from messages, stored accounts and the chat list. The purge
 * gets a fake remover and a session check, so a test can make a removal fail or end the session
 * midway.
 */
import type { NativeImMessage } from './nativeImMessage';
import {
  isBundledRetiredImCacheScope,
  purgeRetiredNativeConversations,
  retiredImUserIds,
  visibleRetiredImMessage,
} from './retiredUsers';

const BUILT_IN = 'uf7ca7098f01f3d96f4a66e6fe2a0cd3f';
const MESSAGE: NativeImMessage = {
  id: 'm1',
  conversationKind: 'group',
  targetId: 'g1',
  senderUserId: 'a',
  sentTime: 5,
  outgoing: false,
  delivery: 'sent',
  text: 'Hi',
  reply: { senderUserId: 'b', text: 'Hello' },
  raw: {},
};

test('hides what retired users wrote', () => {
  const { reply: _reply, ...withoutQuote } = MESSAGE;
  expect(visibleRetiredImMessage(MESSAGE, new Set(['a']))).toBeNull();
  // The strict comparison also demands that the reply key is gone, not merely undefined.
  expect(visibleRetiredImMessage(MESSAGE, new Set(['b']))).toStrictEqual(withoutQuote);
  expect(visibleRetiredImMessage(MESSAGE, new Set(['c']))).toBe(MESSAGE);
});

// Spaces around the id are ignored. The colon after the number matters: 5140 must not pass for
// 514, and 514 in the last place is not the account.
test.each([
  [' wallet-core:514:w1 ', true],
  ['wallet-core-social:514:ZP1', true],
  ['wallet-core-social:1:ZP48545515', true],
  ['514', true],
  ['wallet-core:5140:w1', false],
  ['wallet-core:1:514', false],
  [undefined, false],
])('whether the account %s is retired', (accountId, isRetired) => {
  expect(isBundledRetiredImCacheScope({ accountId })).toBe(isRetired);
});

test('removes the chats of all retired users but its own, though one fails', async () => {
  const report = { userId: 'me', retiredUserIds: ['me', BUILT_IN, 'a'] };
  // The set keeps the order of insertion, so the known id precedes the reported ones.
  expect([...retiredImUserIds(report)]).toEqual([BUILT_IN, 'me', 'a']);
  // The first removal is refused, yet the loop goes on to "a"; "me" is skipped as the user's own
  // id.
  const remove = jest.fn().mockRejectedValueOnce(new Error('IM_OFFLINE')).mockResolvedValue(null);
  await purgeRetiredNativeConversations(report, () => true, remove);
  expect(remove.mock.calls.map(([targetId]) => targetId)).toEqual([BUILT_IN, 'a']);
});

test('stops with its session', async () => {
  let isCurrent = true;
  const remove = jest.fn(async (_targetId, _userId, guard) => {
    // The session ends during the first removal, so the guard throws and the loop returns before
    // it reaches "a".
    isCurrent = false;
    expect(guard.requireCurrent).toThrow('IM session changed');
  });
  const report = { userId: 'me', retiredUserIds: ['a'] };
  await purgeRetiredNativeConversations(report, () => isCurrent, remove);
  expect(remove).toHaveBeenCalledTimes(1);
});
