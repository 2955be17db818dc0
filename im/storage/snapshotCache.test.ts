/*
 * Runs the snapshot cache against the record store of the test platform and looks at the result
 * through a second cache, as a new start of the app would. Some tests cut the process off after a
 * given number of writes, others damage stored records by hand, and the rest count the writes of a
 * save or check what is kept, restored or pruned. The helpers at the top build snapshots from
 * lists of messages and reduce what was read to message ids by chat, so that states can be
 * compared.
 */
import { ImSentStatus } from '@/im/model/imEnums';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { manyMessages, receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { advanceClock } from '@/platform/clock/clock.node';
import { recordStore, resetRecordStore } from '@/platform/record-store/recordStore.node';
import type { RecordStore } from '@/platform/record-store/types';
import { isImCacheDamage } from './snapshot/cacheDamage';
import { nativeImCacheKey } from './snapshot/cacheKeys';
import { persistMessage } from './snapshot/persistMessage';
import { restoreMessage } from './snapshot/restoreMessage';
import type { NativeImCacheSnapshot } from './snapshot/types';
import { createSnapshotCache } from './snapshotCache';

const account = { accountId: 'acc-1', address: '0xAbC' };
const key = nativeImCacheKey(account);
/**
 * Spelled out so that tests can damage the index and recognise a write to it.
 */
const indexKey = `native-im-cache:sharded-v1:${key}`;

beforeEach(resetRecordStore);
// The spies sit on the shared `recordStore` object and would otherwise go on into the next test.
afterEach(() => jest.restoreAllMocks());

function conversation(targetId: string): NativeImConversation {
  return {
    key: `private:${targetId}`,
    kind: 'private',
    targetId,
    unreadCount: 0,
    mentionCount: 0,
    pinned: false,
  };
}

/**
 * Each entry becomes a listed conversation and a message list under the same `private:` key; the
 * group, private conversation and profile give the metadata something to hold.
 */
function snapshot(chats: Record<string, readonly NativeImMessage[]>): NativeImCacheSnapshot {
  const ids = Object.keys(chats);
  return {
    version: 1,
    scope: key,
    updatedAt: 1,
    conversations: ids.map(conversation),
    messages: new Map(ids.map((id) => [`private:${id}`, chats[id] ?? []])),
    groups: [{ id: 'g1', name: 'Group' }],
    privateConversations: [{ otherUserId: 'you' }],
    profiles: new Map([['you', { userId: 'you', name: 'You' }]]),
  };
}

const text = (id: string, targetId = 'you') => receivedMessage({ id, targetId });
const draft = (id: string, targetId = 'you') =>
  unsentMessage({
    id,
    targetId,
    pendingTransport: { clientMessageId: id, objectName: 'RC:TxtMsg', content: { content: id } },
  });

/** What the user would see of it. */
function shown(read: NativeImCacheSnapshot | null): Record<string, string[]> | null {
  if (!read) return null;
  // Chats are sorted, so states can be compared as JSON text; the messages keep their order, which
  // the tests check.
  return Object.fromEntries(
    [...read.messages.keys()]
      .sort()
      .map((chat) => [
        chat.slice('private:'.length),
        (read.messages.get(chat) ?? []).map((message) => message.id),
      ]),
  );
}

/** As after a new start. */
const readAnew = () => createSnapshotCache(recordStore).read(account);

/** A store whose process ends once so many writes are stored. */
function endingAfter(writes: number): RecordStore {
  // One count for all four kinds of write: with 2, the first two calls go through, whichever they
  // are, and the third hangs.
  let left = writes;
  // Stands for the ended process: the caller neither goes on nor gets an error that it could
  // handle.
  const never = new Promise<never>(() => undefined);
  const write =
    <Args extends unknown[]>(call: (...args: Args) => Promise<void>) =>
    (...args: Args) =>
      left-- > 0 ? call(...args) : never;
  // Reads still work without limit; only writes are counted.
  return {
    ...recordStore,
    set: write(recordStore.set),
    setMany: write(recordStore.setMany),
    remove: write(recordStore.remove),
    removeMany: write(recordStore.removeMany),
  };
}

describe('the app ends at any write', () => {
  // From `old` to `next` one chat changes, one goes and one is added, so a save has to deal with
  // all three at once.
  const old = { you: [text('a'), draft('b')], gone: [text('x', 'gone')] };
  const next = { you: [text('a'), draft('b'), draft('c')], new: [draft('n', 'new')] };
  // JSON turns a `Map` into `{}`, so the single record needs its messages as a plain object.
  const oldRecord = {
    ...snapshot(old),
    messages: { 'private:you': old.you, 'private:gone': old.gone },
    profiles: {},
  };

  test.each<[string, () => Promise<unknown>]>([
    ['the first save', async () => undefined],
    ['a later save', () => createSnapshotCache(recordStore).save(account, snapshot(old))],
    ['the move out of a single record', () => recordStore.set(key, JSON.stringify(oldRecord))],
  ])('of %s: the old state or the new one is there', async (_name, prepare) => {
    const seen = new Set<string>();
    // There must be more rounds than a save has writes, so that the last ones see it finish.
    for (let writes = 0; writes < 12; writes++) {
      resetRecordStore();
      await prepare();
      const before = JSON.stringify(shown(await readWithoutTraces()));
      // The chats stand in sorted order, as `shown` gives them, because the texts are compared as
      // a whole.
      const after = JSON.stringify({ new: ['n'], you: ['a', 'b', 'c'] });
      // Not awaited: once the writes run out, this promise never settles.
      void createSnapshotCache(endingAfter(writes)).save(account, snapshot(next));
      // Gives the save a turn of the event loop to run until it ends or hangs.
      await new Promise((resolve) => setTimeout(resolve, 0));

      const state = JSON.stringify(shown(await readAnew()));
      expect([before, after]).toContain(state);
      seen.add(state);

      // The same store must then take a full save, whatever the cut one left behind, and the count
      // of records below shows that no leftovers stay.
      const cache = createSnapshotCache(recordStore);
      await cache.save(account, snapshot(old));
      expect(shown(await readAnew())).toEqual({ you: ['a', 'b'], gone: ['x'] });
      // The marker, the index, the metadata row and two conversations.
      expect(await recordStore.keys('')).toHaveLength(5);
    }
    // Both states must have turned up; with only one, the cuts would all lie on the same side of
    // the switch and prove little.
    expect(seen.size).toBe(2);
  });

  // A read may write too, which would change the starting point of the round, so the records are
  // copied first and put back afterwards.
  async function readWithoutTraces() {
    const records = await recordStore.getMany(await recordStore.keys(''));
    const read = await readAnew();
    // `setMany` alone would leave keys that the read had added.
    resetRecordStore();
    await recordStore.setMany(records);
    return read;
  }
});

test('an unsent message comes back as failed, with all that sending it again needs', async () => {
  // With `raw` empty, the `clientMessageId` and `messageId` expected in it below have to come from
  // the other fields.
  const cut = { ...draft('b'), raw: {}, sdkMessageId: 7 };
  await createSnapshotCache(recordStore).save(account, snapshot({ you: [text('a'), cut] }));
  const read = await readAnew();
  const [, restored] = read?.messages.get('private:you') ?? [];
  expect(restored).toMatchObject({
    delivery: 'failed',
    sdkMessageId: 7,
    pendingTransport: cut.pendingTransport,
    raw: { sentStatus: ImSentStatus.FAILED, clientMessageId: 'b', messageId: 7 },
  });
  // The conversation was saved without `latest`, so it has to be filled in from the messages.
  expect(read?.conversations[0]?.latest?.id).toBe('b');
  expect(read?.groups).toEqual([{ id: 'g1', name: 'Group' }]);
  expect(read?.profiles.get('you')).toEqual({ userId: 'you', name: 'You' });
});

test('of a long chat the newest sent messages are kept, and each unsent one', async () => {
  const old = unsentMessage({ id: 'old draft', sentTime: 0 });
  const legacy = receivedMessage({ id: 'legacy', sentTime: 99, historySource: 'rongcloud' });
  const chat = [old, ...manyMessages(41), legacy];
  await createSnapshotCache(recordStore).save(account, snapshot({ you: chat }));
  const ids = shown(await readAnew())?.you;
  // The draft and 40 sent messages: `m1` is the oldest of 41 and falls out, and the `rongcloud`
  // one isn't stored.
  expect(ids).toHaveLength(41);
  expect(ids?.slice(0, 2)).toEqual(['old draft', 'm2']);
  expect(ids?.at(-1)).toBe('m41');
});

describe('a save writes', () => {
  test('only what changed, and nothing when nothing did', async () => {
    const cache = createSnapshotCache(recordStore);
    const first = snapshot({ you: [text('a')], other: [text('x', 'other')] });
    await cache.save(account, first);
    // Set up after the first save, so that only the later ones are counted.
    const setMany = jest.spyOn(recordStore, 'setMany');
    const set = jest.spyOn(recordStore, 'set');
    // All lists are the same objects as before; a new `updatedAt` alone is no reason to write.
    await cache.save(account, { ...first, updatedAt: 2 });
    expect(set).not.toHaveBeenCalled();

    // The map is new, but `private:other` keeps its old array, so only the row of `private:you`
    // counts as changed.
    const messages = new Map(first.messages).set('private:you', [text('a'), text('b')]);
    await cache.save(account, { ...first, messages });
    // This is the first call since the spy was set, so it also shows that the save without changes
    // wrote no rows.
    expect([...(setMany.mock.calls[0]?.[0].values() ?? [])]).toEqual([
      expect.stringContaining('"conversation":"private:you"'),
    ]);
    // The marker is there since the first save; only the index has to be set again.
    expect(set.mock.calls.map(([written]) => written)).toEqual([indexKey]);
    expect(shown(await readAnew())).toEqual({ other: ['x'], you: ['a', 'b'] });
  });

  test('the latest of many states, and a read waits for it', async () => {
    const cache = createSnapshotCache(recordStore);
    const setMany = jest.spyOn(recordStore, 'setMany');
    // Nothing is awaited between the saves, so `b` and then `c` replace the snapshot that waits
    // for the one writer.
    for (const id of ['a', 'b', 'c']) void cache.save(account, snapshot({ you: [text(id)] }));
    expect(shown(await cache.read(account))).toEqual({ you: ['c'] });
    expect(setMany).toHaveBeenCalledTimes(1);
  });

  test('again what failed, once asked to', async () => {
    const cache = createSnapshotCache(recordStore);
    await cache.save(account, snapshot({ you: [text('a')] }));
    // Changed rows go through `setMany`, so what fails here is the index: the one still stored
    // names the old rows.
    jest.spyOn(recordStore, 'set').mockRejectedValueOnce(new Error('DISK_FULL'));
    await cache.save(account, snapshot({ you: [text('a'), draft('b')] }));
    // A new cache sees only the store, not the snapshot that still waits in `cache`.
    expect(shown(await readAnew())).toEqual({ you: ['a'] });
    cache.retry(account);
    // `retry` returns nothing to wait for, but this read takes its turn after the retried write. A
    // read of the same account could write the waiting snapshot itself and hide a retry that did
    // nothing.
    await cache.read({ address: 'another' });
    expect(shown(await readAnew())).toEqual({ you: ['a', 'b'] });
  });

  test('nothing above its budget, and leaves what is stored', async () => {
    const cache = createSnapshotCache(recordStore);
    await cache.save(account, snapshot({ you: [text('a')] }));
    // The save resolves even though it fails, so the test looks at the store and not for an error.
    await cache.save(account, snapshot({ you: manyMessages(65, unsentMessage) }));
    expect(shown(await readAnew())).toEqual({ you: ['a'] });
  });
});

describe('a damaged scope', () => {
  const partOf = async (conversation: string) => {
    // The row ids in the keys aren't known here, so the fragment is found by its text.
    const records = await recordStore.getMany(await recordStore.keys('native-im-cache:conv'));
    const part = [...records].find(([, value]) =>
      value.includes(`"conversation":"private:${conversation}"`),
    );
    return part?.[0] ?? '';
  };
  const whole = { other: ['x'], you: ['a', 'b'] };

  // Each case names the damage, a piece of the error text and what a repair still finds. Without
  // the index or marker both chats come back, since their fragments are untouched; a fragment that
  // is lost, emptied or cut short costs only its own chat.
  test.each<[string, () => Promise<unknown>, string, Record<string, string[]>]>([
    ['its index', () => recordStore.remove(indexKey), 'Missing IM cache index', whole],
    ['the sense of it', () => recordStore.set(indexKey, '{}'), 'Invalid IM cache index', whole],
    [
      'its marker',
      () => recordStore.set(key, '{"version":1}'),
      'Conflicting IM cache generations',
      whole,
    ],
    [
      'a part',
      async () => recordStore.remove(await partOf('other')),
      'Missing IM cache fragment',
      { you: ['a', 'b'] },
    ],
    [
      'a message',
      async () =>
        recordStore.set(await partOf('you'), '{"conversation":"private:you","messages":[]}'),
      'Invalid IM conversation cache',
      { other: ['x'] },
    ],
    [
      'an end',
      async () => recordStore.set(await partOf('you'), '{"conv'),
      'JSON',
      { other: ['x'] },
    ],
  ])('that lost %s is refused, and goes on with the rest', async (_name, damage, code, rest) => {
    // The draft gives `you` a count of 1 unsent message in the index, which the emptied row in one
    // of the cases no longer meets.
    const state = snapshot({ you: [text('a'), draft('b')], other: [text('x', 'other')] });
    await createSnapshotCache(recordStore).save(account, state);
    await damage();
    // A new cache has no snapshot in memory that could stand in for the damaged records.
    const cache = createSnapshotCache(recordStore);
    const error = await cache.read(account).catch((failure) => failure);
    expect(error.message).toContain(code);
    // Has to hold for the fragment cut short as well, where the message is about JSON.
    expect(isImCacheDamage(error)).toBe(true);

    expect(shown(await cache.repair(account))).toEqual(rest);
    // The repaired state must be stored, not just returned.
    expect(shown(await readAnew())).toEqual(rest);
    await cache.save(account, state);
    expect(shown(await readAnew())).toEqual(whole);
  });
});

test('a repair that the end of the app cuts off can be made anew', async () => {
  const state = snapshot({ you: [text('a'), draft('b')], other: [text('x', 'other')] });
  // The cuts go from no write at all to four.
  for (let writes = 0; writes < 5; writes++) {
    resetRecordStore();
    await createSnapshotCache(recordStore).save(account, state);
    await recordStore.set(indexKey, '{}');
    void createSnapshotCache(endingAfter(writes)).repair(account);
    await new Promise((resolve) => setTimeout(resolve, 0));
    const cache = createSnapshotCache(recordStore);
    // Depending on the cut, the store holds the damage or a finished repair. Whichever it is, a
    // read or a second repair must bring back each message.
    const read = await cache.read(account).catch(() => cache.repair(account));
    expect(shown(read)).toEqual({ other: ['x'], you: ['a', 'b'] });
  }
});

test('a notice still leads to what the group decides on', () => {
  const notice = receivedMessage({
    conversationKind: 'group',
    system: true,
    governanceOperationId: 'gov_1',
  });
  // No store is needed: the id only has to survive being persisted and restored.
  expect(restoreMessage(persistMessage(notice))?.governanceOperationId).toBe('gov_1');
});

test('of more than five accounts the one left the longest goes, unless it has unsent messages', async () => {
  const cache = createSnapshotCache(recordStore);
  for (const address of ['0', '1', '2', '3', '4', '5']) {
    // Each save is a second younger than the one before, which makes account `0` the oldest.
    advanceClock(1000);
    const messages = address === '0' ? [draft('d')] : [text('a')];
    await cache.save({ address }, snapshot({ you: messages }));
  }
  const kept = await Promise.all(
    ['0', '1', '2', '5'].map(async (address) => (await cache.read({ address })) !== null),
  );
  // Account `0` is the oldest but has a draft, so `1` goes in its place and five are left.
  expect(kept).toEqual([true, false, true, true]);
});
