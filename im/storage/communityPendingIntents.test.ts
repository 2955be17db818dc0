/*
 * Checks how community writes are reserved, loaded, listed, cleared and discarded, each under an
 * owner and a scope. A reservation binds an id to a payload, and the tests follow what happens to
 * that pair when it is repeated, contradicted, aged or damaged. The record store is emptied before
 * each test, and time is moved by hand with advanceClock.
 */
import { advanceClock } from '@/platform/clock/clock.node';
import { recordStore, resetRecordStore } from '@/platform/record-store/recordStore.node';
import {
  clearCommunityPendingIntent,
  communityPendingOwner,
  discardCommunityPendingIntent,
  listCommunityPendingIntents,
  loadCommunityPendingIntent,
  reserveCommunityPendingIntent,
} from './communityPendingIntents';

const DAY_MS = 24 * 60 * 60 * 1000;
/**
 * The two owners differ in the last part alone, so whatever keeps them apart must be the user.
 */
const me = communityPendingOwner('https://a:1', 'account', 'me');
const you = communityPendingOwner('https://a:1', 'account', 'you');
const reserve = (owner: string, scope: string, payload: unknown = {}, id = 'id-12345') =>
  reserveCommunityPendingIntent(owner, scope, { id, payload });

beforeEach(resetRecordStore);

test('a write keeps its first id until it is cleared, whatever is tried meanwhile', async () => {
  const first = await reserve(me, 'thread:1', { title: 'Hi' });
  // The same payload under a new id gives back the first record, so a repeated attempt goes on
  // with the id it began with. Another payload in the same scope is refused instead of replacing
  // it.
  expect(await reserve(me, 'thread:1', { title: 'Hi' }, 'id-67890')).toEqual(first);
  const other = reserve(me, 'thread:1', { title: 'Ho' });
  await expect(other).rejects.toThrow('COMMUNITY_PENDING_DIFFERENT_INTENT');
  // An id that isn't the held one clears nothing.
  await clearCommunityPendingIntent(me, 'thread:1', 'id-67890');
  expect(await loadCommunityPendingIntent(me, 'thread:1')).toEqual(first);
  expect(await loadCommunityPendingIntent(you, 'thread:1')).toBeNull();
  await clearCommunityPendingIntent(me, 'thread:1', first.id);
  expect(await loadCommunityPendingIntent(me, 'thread:1')).toBeNull();
});

test('each user finds their own writes, the oldest first', async () => {
  await reserve(me, 'message:CHANNEL:c:1');
  // Sets the two writes a second apart, so that their order can be told by time.
  advanceClock(1000);
  await reserve(me, 'thread:1');
  await reserve(you, 'thread:2');
  const scopes = (await listCommunityPendingIntents(me)).map(({ scope }) => scope);
  expect(scopes).toEqual(['message:CHANNEL:c:1', 'thread:1']);
});

test('a full phone takes no more, unless the oldest write has waited for over a month', async () => {
  // Odd counts go to one user and even ones to the other, 12 each. The next write is refused at 24
  // in total, so the limit counts both users together.
  for (let count = 1; count <= 24; count += 1)
    await reserve(count % 2 ? me : you, `thread:${count}`);
  await expect(reserve(me, 'thread:new')).rejects.toThrow('COMMUNITY_PENDING_CAPACITY');
  advanceClock(31 * DAY_MS);
  await reserve(me, 'thread:new');
  // Room was made by dropping the oldest write, thread:1; the 12 of the other user are all still
  // there.
  expect(await loadCommunityPendingIntent(me, 'thread:1')).toBeNull();
  expect(await listCommunityPendingIntents(you)).toHaveLength(12);
});

test('the size counts in bytes', async () => {
  // This character takes three bytes in UTF-8: 32,000 of them make 96,000 bytes, and the 33,000
  // tried next make 99,000.
  const fits = '字'.repeat(32_000);
  await reserve(me, 'article:1', fits);
  const tooLarge = reserve(me, 'article:2', `${fits}${'字'.repeat(1000)}`);
  await expect(tooLarge).rejects.toThrow('COMMUNITY_PENDING_CAPACITY');
});

test('a damaged record is told from none, and can be removed', async () => {
  await reserve(me, 'thread:1');
  const [key = ''] = await recordStore.keys('');
  const text = (await recordStore.get(key)) ?? '';
  await recordStore.set(key, text.replace('"version":1', '"version":2'));
  const corrupt = 'COMMUNITY_PENDING_CORRUPT';
  await expect(loadCommunityPendingIntent(me, 'thread:1')).rejects.toThrow(corrupt);
  // Clearing has to compare the id with the stored one, so it fails on a record it can't read.
  // Discarding takes no id and still works.
  await expect(clearCommunityPendingIntent(me, 'thread:1', 'id-12345')).rejects.toThrow(corrupt);
  await discardCommunityPendingIntent(me, 'thread:1');
  expect(await loadCommunityPendingIntent(me, 'thread:1')).toBeNull();
});

test.each([
  ['', 'thread:1'],
  [me, ''],
  [me, 'x'.repeat(513)],
])('owner %j with a scope like %j is refused', async (owner, scope) => {
  await expect(reserve(owner, scope)).rejects.toThrow('COMMUNITY_PENDING_SCOPE_INVALID');
});
