/*
 * Runs the search for unread mentions against a started messaging world that both tests share.
 * Each test creates its own group, so what one writes or reads doesn't change what the other
 * finds.
 */
import '@/tools/standin/startStandinForApp';
import { clearImUnread } from '@/im/transport/messageActions';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { getImUnreadMentionedMessages } from './unreadMentions';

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
  // Sorted, so the test doesn't depend on the order in which pages bring messages.
  expect((await find()).map(({ text }) => text).toSorted()).toEqual(['All', 'You']);
  // A mention count of zero would only stop the paging after the first page; found messages are
  // dropped by comparing their number with the read position.
  await clearImUnread('group', id, world.userId);
  expect(await find()).toEqual([]);
});

test('a mention is found behind hundreds of later messages', async () => {
  const { friend } = world.messaging;
  const { id } = world.createGroup();
  const start = Date.now() - 1_000_000;
  friend.write('You', { in: id, mentions: [world.userId], at: start });
  // With 251 messages and pages of 100, the mention can't be reached before the third page. Times
  // one millisecond apart matter because each next page begins at the earliest `sentTime` of the
  // last.
  for (let count = 1; count <= 250; count++) friend.write('Later', { in: id, at: start + count });
  const found = await getImUnreadMentionedMessages('group', id, world.userId);
  expect(found.map(({ text }) => text)).toEqual(['You']);
});
