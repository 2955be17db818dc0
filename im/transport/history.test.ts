import '@/tools/standin/startStandinForApp';
import { ImMessageType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { rememberImPrivateHistoryBoundary } from '@/im/storage/privateHistoryBoundary';
import { httpRequests } from '@/platform/http/http.node';
import type { ChatMessage } from '@/tools/standin/messaging/chats/ChatLog';
import type { Group } from '@/tools/standin/messaging/groups/Group';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { clearImConversationHistory } from './conversationOperations';
import { getImMessages } from './history';
import { getLocalImHistoryPage, getLocalImHistoryWindow } from './localHistory';
import { deleteImMessage } from './messageActions';
import { type ImGroupHistoryDelta, syncImGroupHistory } from './syncGroupHistory';

const HISTORY = '/wallet-app/v2/im/transport/messages/history';
const DELETE = '/wallet-app/v2/im/transport/messages/delete';
const PAGE = 20;

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let group: Group;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
// Faults are cleared before the restart, so that a delay left by the test before can't reach into
// this one.
beforeEach(async () => {
  group = world.createGroup();
  world.faults.clear();
  await world.restart();
});

type ReadPage = (before: number) => Promise<readonly ImTransportMessage[] | null>;
/**
 * Not the service alone: in this mode a page with `before` above 0 comes from the archive if it
 * can tell, and only the newest page goes straight to the service.
 */
const fromService: ReadPage = (before) =>
  getImMessages('group', group.id, before, PAGE, 'local-remote', world.userId);
/**
 * The newest messages have a reader of their own; 0 is not passed on as a time.
 */
const fromArchive: ReadPage = async (before) =>
  before === 0
    ? getLocalImHistoryWindow('group', group.id, world.userId)
    : getLocalImHistoryPage('group', group.id, before, world.userId);

/** Reads to the beginning as a chat does: from the oldest time on, until a page is short. */
async function scrollBack(readPage: ReadPage): Promise<string[]> {
  // Keyed by id, since pages may overlap; a message read twice counts once.
  const seen = new Map<string, string>();
  let before = 0;
  for (;;) {
    // Null means the archive can't tell. It ends the reading like an empty page, so a gap shows up
    // as missing messages in the comparison.
    const page = (await readPage(before)) ?? [];
    const known = seen.size;
    for (const { messageUId = '', text = '' } of page) seen.set(messageUId, text);
    // A page that brings nothing new would give the same `before` again, and the loop would never
    // end.
    if (page.length > 0) expect(seen.size).toBeGreaterThan(known);
    if (page.length < PAGE) return [...seen].map(([id, text]) => `${id} ${text}`).sort();
    before = Math.min(...page.map(({ sentTime = 0 }) => sentTime));
  }
}

/** What the service has, in the same form. */
const everything = () =>
  world.messaging.chats
    .side(world.person, 'GROUP', group.id)
    .messages.map(
      ({ messageId, recalled, content }) =>
        `${messageId} ${recalled ? '' : (content.content ?? '')}`,
    )
    .sort();

/**
 * With `at`, all of them share one moment; the texts are just "0", "1" and so on.
 */
const writeMany = (count: number, at?: number) =>
  Array.from({ length: count }, (_, id) =>
    world.messaging.friend.write(`${id}`, { in: group.id, at }),
  );

const sync = async () => {
  const deltas: ImGroupHistoryDelta[] = [];
  const result = await syncImGroupHistory(
    group.id,
    world.userId,
    () => true,
    (delta) => deltas.push(delta),
  );
  return { result, deltas };
};

test('hundreds of messages, many of one moment, are all read, and then without the service', async () => {
  await world.restart(() => {
    const start = Date.now();
    // Each second gets 45 messages of one moment, more than two pages of 20, and one a millisecond
    // later: 5 × 46 = 230 in all. The first of each 45 is recalled, so its text must come back
    // empty.
    for (let second = 1; second <= 5; second++) {
      const [first] = writeMany(45, start + second * 1000);
      world.messaging.friend.recall(first?.messageId ?? '', group.id);
      writeMany(1, start + second * 1000 + 1);
    }
  });
  expect(await scrollBack(fromService)).toEqual(everything());
  // Forgets the requests made so far, so that the check at the end covers only the two readings
  // that follow.
  httpRequests.length = 0;
  expect(await scrollBack(fromArchive)).toEqual(everything());
  // The newest page is taken from the archive because `fromService(0)` would always make a
  // request; the older ones show that "local-remote" needs none.
  expect(await scrollBack((before) => (before ? fromService(before) : fromArchive(0)))).toEqual(
    everything(),
  );
  expect(httpRequests).toEqual([]);
});

test.each([4, 45])(
  'a group that began with %i messages of one moment is read to its first',
  async (count) => {
    const { friend, groups, desk } = world.messaging;
    await world.restart(() => {
      group = groups.create(friend.person);
      const start = Date.now() - 1000;
      writeMany(count, start);
      // These 18 leave room for two more on a page of 20, so the limit falls inside the oldest
      // moment, whether it has 4 messages or 45.
      for (let later = 1; later <= 18; later++) writeMany(1, start + later);
      desk.join(world.person, group);
    });
    expect(await scrollBack(fromService)).toEqual(everything());
    expect(await scrollBack(fromArchive)).toEqual(everything());
  },
);

test('a page that ends within a moment of which the archive has the rest brings all of it', async () => {
  const start = Date.now();
  writeMany(3, start);
  writeMany(2, start + 1);
  await fromService(0);
  await world.restart(() => {
    // These 19 and one of the two messages at `start + 1` fill the newest page. Reading goes on
    // before `start + 1`, where the archive answers, so the other one would be lost unless it came
    // along with the first page.
    for (let later = 2; later <= 20; later++) writeMany(1, start + later);
  });
  expect(await scrollBack(fromService)).toEqual(everything());
});

test('a group is caught up with from where it was left, and read anew after a refused cursor', async () => {
  const { friend, chats } = world.messaging;
  expect((await sync()).result).toBe('head');
  const [recalled, deleted] = writeMany(30);
  await scrollBack(fromService);

  await world.restart(() => {
    friend.recall(recalled?.messageId ?? '', group.id);
    chats.side(world.person, 'GROUP', group.id).delete(deleted as ChatMessage);
    writeMany(70);
  });
  const first = await sync();
  expect(first.result).toBe('synced');
  // That makes 59 messages, and the last delta still says there is more: one call stops before the
  // end, and the next one brings the rest in a single delta.
  expect(first.deltas.map(({ messages, hasMore }) => [messages.length, hasMore])).toEqual([
    [19, true],
    [20, true],
    [20, true],
  ]);
  expect((await sync()).deltas).toHaveLength(1);
  expect(await scrollBack(fromArchive)).toEqual(everything());

  await world.restart(() => {
    writeMany(50);
    chats.refuseCursors();
  });
  // A refused cursor empties the group's archive and reports no delta; reading from the service
  // then fills it again.
  expect(await sync()).toEqual({ result: 'reset', deltas: [] });
  expect(await scrollBack(fromArchive)).toEqual([]);
  await scrollBack(fromService);
  expect(await scrollBack(fromArchive)).toEqual(everything());
});

test('a recall during a read ends it, and nobody reads the text afterwards', async () => {
  const { friend } = world.messaging;
  const [recalled] = writeMany(3);
  await world.restart();
  // Holds the answers back long enough for the recall to arrive while both reads are still
  // waiting.
  world.faults.add({ path: HISTORY, delay: 50 });
  const readers = [fromService(0), fromService(0)];
  friend.recall(recalled?.messageId ?? '', group.id);
  for (const reader of readers) await expect(reader).rejects.toThrow('IM_HISTORY_CHANGED');
  // Exactly one entry may be there: the recall, without the text.
  expect(world.heard).toMatchObject([
    { messageUId: recalled?.messageId, messageType: ImMessageType.RECALL, text: '' },
  ]);

  expect(await scrollBack(fromService)).toEqual(everything());
  expect(await scrollBack(fromArchive)).toEqual(everything());
});

test('two readers of one group at once leave no gap in the archive', async () => {
  // At 20 a page, 50 messages take several requests, so the two readers can save their pages in
  // between each other's.
  await world.restart(() => void writeMany(50));
  const [one, other] = await Promise.all([scrollBack(fromService), scrollBack(fromService)]);
  expect(one).toEqual(everything());
  expect(other).toEqual(one);
  expect(await scrollBack(fromArchive)).toEqual(one);
});

test('what its user deletes or clears stays away, also when another device cleared it', async () => {
  const { friend } = world.messaging;
  const targetId = friend.person.userId;
  const read = async () => {
    const messages = await getImMessages(
      'private',
      targetId,
      0,
      PAGE,
      'local-remote',
      world.userId,
    );
    const stored = await getLocalImHistoryWindow('private', targetId, world.userId);
    expect(stored.map(({ text }) => text)).toEqual(messages.map(({ text }) => text));
    return messages;
  };
  const start = Date.now();
  for (const [index, text] of ['a', 'b', 'c'].entries()) friend.write(text, { at: start + index });
  // Newest first the list is c, b, a, so the second one is "b".
  const [, deleted = {}] = await read();
  const remove = () => deleteImMessage('private', targetId, deleted, world.userId);
  // Only the first attempt fails; deleting the same message once more has to succeed.
  world.faults.add({ path: DELETE, loseAnswer: true, times: 1 });
  await expect(remove()).rejects.toThrow('Network request failed');
  await remove();
  expect((await read()).map(({ text }) => text)).toEqual(['c', 'a']);

  const guard = { requireCurrent: () => undefined };
  await clearImConversationHistory('private', targetId, world.userId, guard);
  // "local" looks only into the index in memory, so the clear must have reached that too; `read`
  // then checks the service and the archive.
  expect(await getImMessages('private', targetId, 0, PAGE, 'local', world.userId)).toEqual([]);
  expect(await read()).toEqual([]);

  friend.write('d');
  await read();
  // One second ahead, so that "d" surely lies behind the boundary. It is set directly, without a
  // clear by this engine, and must hide what the archive already holds.
  const clearedAt = new Date(Date.now() + 1000).toISOString();
  await rememberImPrivateHistoryBoundary(world.userId, targetId, clearedAt);
  expect(await getLocalImHistoryWindow('private', targetId, world.userId)).toEqual([]);
});
