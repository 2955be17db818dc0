/*
 * Checks how unread mentions are found and when a conversation may be marked read. One engine
 * world is started for all the tests, and those that need messages create a group of their own in
 * it, so messages of one can't turn up in the other. The last test hands in its own steps and
 * needs nothing from the world.
 */
import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { clearImUnread } from '../transport/messageActions';
import { getImUnreadMentionedMessages, markNativeImConversationRead } from './conversationRead';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  await world.start();
});
afterAll(() => world.end());

test('the mentions of a group are found until they are read', async () => {
  const { friend } = world.messaging;
  const { id } = world.createGroup();
  friend.write('Nobody', { in: id });
  friend.write('You', { in: id, mentions: [world.userId] });
  const { messageId } = friend.write('All', { in: id, mentions: 'all' });
  await world.hears(messageId);
  const find = () => getImUnreadMentionedMessages('group', id, world.userId);
  // Sorted, because the test is about which messages are found and not about their order; 'Nobody'
  // mentions no one and stays out.
  expect((await find()).map(({ text }) => text).toSorted()).toEqual(['All', 'You']);
  await clearImUnread('group', id, world.userId);
  expect(await find()).toEqual([]);
});

test('a mention is found behind hundreds of later messages', async () => {
  const { friend } = world.messaging;
  const { id } = world.createGroup();
  // Far enough back that the mention and the 250 messages after it, 1 to 250 ms later, all lie in
  // the past. 250 is more than the 100 that are asked for at once.
  const start = Date.now() - 1_000_000;
  friend.write('You', { in: id, mentions: [world.userId], at: start });
  for (let count = 1; count <= 250; count++) friend.write('Later', { in: id, at: start + count });
  const found = await getImUnreadMentionedMessages('group', id, world.userId);
  expect(found.map(({ text }) => text)).toEqual(['You']);
});

test('nothing is marked read that the user no longer looks at', async () => {
  const clearUnread = jest.fn(async () => undefined);
  const mark = (readAt: number, isOpen: boolean) =>
    markNativeImConversationRead({ readAt, canRead: () => isOpen, clearUnread });
  // A valid time fails here on `canRead`, and below an open screen fails on the time 0. Both
  // return before `clearUnread`.
  expect(await mark(5, false)).toBe(false);
  expect(await mark(0, true)).toBe(false);
  expect(clearUnread).not.toHaveBeenCalled();
});
