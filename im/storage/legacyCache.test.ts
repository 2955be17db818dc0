/*
 * Runs the loading of old chats against an in-memory setup: storeCache writes the cache record,
 * setLegacyImHistory puts a fake native module in place, and load joins the two. The builders make
 * valid data, and each test changes just the field it is about. The last table skips the loader
 * and asks legacyImHistoryDatabase directly, because the loader would catch the errors it looks
 * for.
 */
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { setLegacyImHistory } from '@/platform/native-modules/legacyImHistory.node';
import { recordStore } from '@/platform/record-store/recordStore';
import { resetRecordStore } from '@/platform/record-store/recordStore.node';
import { legacyImCacheKey } from './legacy/parseLegacyCache';
import { loadLegacyImHistory } from './legacyCache';
import { legacyImHistoryDatabase } from './legacyHistoryDatabase';
import { rememberImPrivateHistoryBoundary } from './privateHistoryBoundary';

afterEach(resetRecordStore);
const scope = { accountId: 'acc', address: '0x1' };
/**
 * The record's key doubles as the scope written inside it and as the scopeKey handed to the native
 * module.
 */
const key = legacyImCacheKey(scope);
const load = () => loadLegacyImHistory(scope, 'me', legacyImHistoryDatabase);

// A fake module set by one test must not answer in the next.
afterEach(() => setLegacyImHistory());

const cachedMessage = (id: string, sentTime: number, change = {}) => ({
  ...receivedMessage({ id, sentTime }),
  ...change,
});
/**
 * The change is spread last, so a test can replace a whole field, such as scope or messages.
 */
const storeCache = (messages: unknown, change = {}) =>
  recordStore.set(
    key,
    JSON.stringify({
      version: 1,
      scope: key,
      conversations: [],
      messages,
      groups: [{ id: 'g1', name: 'Old group' }],
      profiles: { you: { userId: 'you', name: 'You' } },
      ...change,
    }),
  );

/**
 * A row as the native module gives it: conversationType 1 is a private chat, 3 a group, and
 * content is JSON text.
 */
const row = (id: string, sentTime: number, change = {}) => ({
  messageId: id,
  conversationType: 1,
  targetId: 'you',
  senderUserId: 'you',
  sentTime,
  messageDirection: 1,
  objectName: 'RC:TxtMsg',
  content: JSON.stringify({ content: `text ${id}` }),
  ...change,
});
/**
 * hasMore follows from the cursor here, so a page without one is the last.
 */
const page = (messages: unknown[], cursor?: string) => ({
  status: 'available',
  messages,
  hasMore: cursor !== undefined,
  cursor,
});

test('a chat that was cleared since doesn’t come back', async () => {
  await storeCache({ 'private:you': [cachedMessage('a', 10)] });
  expect((await load())?.conversations).toHaveLength(1);
  // The boundary equals the time of the last message, 10, which is enough to hide the chat. The
  // cache itself isn't rewritten in between.
  await rememberImPrivateHistoryBoundary('me', 'you', new Date(10).toISOString());
  expect((await load())?.conversations).toEqual([]);
});

test('what belongs to somebody else is left out of the cache, and the rest is history', async () => {
  // Two of six entries survive. The two with the same messageUId become one, "forged" claims to be
  // outgoing without "me" as its sender, "astray" names another target than its list, and null is
  // no record.
  const history = [
    cachedMessage('b', 20, { delivery: 'sending', mediaKind: 'image', mediaUri: 'https://x.test' }),
    cachedMessage('a', 10, { messageUId: 'uid' }),
    cachedMessage('a again', 10, { messageUId: 'uid' }),
    cachedMessage('forged', 10, { outgoing: true }),
    cachedMessage('astray', 10, { targetId: 'other' }),
    null,
  ];
  await storeCache({ 'private:you': history });
  const loaded = await load();
  const { messages, hasMore } = (await loaded?.readPage('private', 'you')) ?? {};
  // Oldest first, though the cache held them the other way round. The message stored as "sending"
  // comes out as failed.
  expect(messages).toMatchObject([
    { id: 'legacy:rc:["private","you","uid"]', historySource: 'rongcloud' },
    { delivery: 'failed', legacyMedia: { status: 'unavailable' } },
  ]);
  expect(messages?.[1]?.mediaUri).toBeUndefined();
  expect(hasMore).toBe(false);
  expect(loaded?.conversations).toMatchObject([{ key: 'private:you', hasLegacyHistory: true }]);
  expect(loaded?.groups).toMatchObject([{ id: 'g1', readOnly: true }]);
  expect(loaded?.coverage).toBe('database-reader');
});

test('cache and database are paged together; a page that fails is read again', async () => {
  await storeCache({ 'private:you': [1, 2, 3].map((time) => cachedMessage(`c${time}`, time)) });
  // The second answer fails and the third succeeds, so the same database page has to be asked for
  // twice.
  const readMessages = jest
    .fn()
    .mockResolvedValueOnce(page([row('9', 9), row('8', 8, { objectName: 'RC:CmdMsg' })], 'next'))
    .mockRejectedValueOnce(new Error('LOCKED'))
    .mockResolvedValueOnce(page([row('7', 7)]));
  const listConversations = async () => ({
    status: 'available',
    conversations: [{ conversationType: 3, targetId: 'g2', title: 'Found' }],
  });
  setLegacyImHistory({ listConversations, readMessages });
  const loaded = await load();
  expect(loaded?.groups).toMatchObject([{ id: 'g1' }, { id: 'g2', name: 'Found' }]);

  const seen: number[][] = [];
  const failures: unknown[] = [];
  let cursor: string | undefined;
  do {
    // Pages of two: the first takes 2 and 3 from the cache along with rows 8 and 9, the second has
    // only 1 left in the cache.
    const read = await loaded?.readPage('private', 'you', cursor, 2);
    seen.push(read?.messages.map((message) => message.sentTime) ?? []);
    failures.push(read?.recoveryError);
    cursor = read?.cursor;
  } while (cursor);
  expect(seen).toEqual([[2, 3, 8, 9], [1], [7]]);
  // A failed database read is reported with its page and doesn't cost the cached message on it.
  expect(failures).toEqual([undefined, new Error('LOCKED'), undefined]);
  // The fourth argument is the cursor. It stays at "next" after the failure, so row 7 isn't
  // skipped.
  expect(readMessages.mock.calls.map((call) => call[3])).toEqual([null, 'next', 'next']);
  // An unacceptable cursor rejects the call, unlike a failed read, which ends up in recoveryError.
  await expect(loaded?.readPage('private', 'other', '{"cache":0}')).rejects.toThrow(
    'LEGACY_IM_HISTORY_CURSOR_INVALID',
  );
});

test('media whose files were dropped are made anew once', async () => {
  await storeCache({});
  // The native reason is written with underscores; the mapped one that needsMediaRebuild compares
  // has hyphens.
  const image = (mediaReason?: string) =>
    row('1', 1, { objectName: 'RC:ImgMsg', content: '{}', mediaReason });
  // Only two answers are prepared. A third read would get undefined, which openEnvelope refuses.
  const readMessages = jest
    .fn()
    .mockResolvedValueOnce(page([image('cache_budget_rebuild_required')]))
    .mockResolvedValueOnce(page([image('missing')]));
  const release = jest.fn();
  const listConversations = async () => ({ status: 'missing' });
  setLegacyImHistory({ listConversations, readMessages, release });
  const read = await (await load())?.readPage('private', 'you');
  expect(release).toHaveBeenCalledWith(key);
  expect(read).toMatchObject({
    mediaCacheRebuilt: true,
    messages: [{ legacyMedia: { reason: 'missing' }, legacyMediaPageCursor: expect.any(String) }],
  });
  expect(read?.recoveryError).toBeUndefined();
});

test.each([
  ['a cache of another account', { scope: 'other' }, 'LEGACY_IM_CACHE_OWNER_OR_FORMAT_INVALID'],
  ['broken lists', { messages: { 'private:you': 1 } }, 'LEGACY_IM_CACHE_MESSAGES_INVALID'],
])('%s costs the cache alone', async (_name, change, code) => {
  await storeCache({}, change);
  const loaded = await load();
  // toEqual compares errors by their message, so the code has to match in full.
  expect(loaded?.recoveryError).toEqual(new Error(code));
  expect(loaded?.conversations).toEqual([]);
});

// The first three rows show how the code is chosen: the reason, else the status as it is spelled,
// else INVALID_RESPONSE. The others are envelopes that open but hold a bad row or a bad hasMore.
test.each([
  [{ status: 'locked', reason: 'BUSY' }, 'LEGACY_IM_DATABASE_BUSY'],
  [{ status: 'locked' }, 'LEGACY_IM_DATABASE_locked'],
  [null, 'LEGACY_IM_DATABASE_INVALID_RESPONSE'],
  [page([row('1', 1, { senderUserId: '' })]), 'LEGACY_IM_DATABASE_MESSAGE_INVALID'],
  [page([row('1', 1, { conversationType: 2 })]), 'LEGACY_IM_DATABASE_CONVERSATION_INVALID'],
  [{ ...page([]), hasMore: 1 }, 'LEGACY_IM_DATABASE_PAGE_INVALID'],
])('the answer %j of the database is refused', async (answer, code) => {
  // listConversations is never called here, but requireModule wants both functions to be there.
  setLegacyImHistory({ listConversations: jest.fn(), readMessages: async () => answer });
  const owner = { scopeKey: key, imUserId: 'me' };
  await expect(
    legacyImHistoryDatabase.readMessages(owner, 'private', 'you', undefined, 20),
  ).rejects.toThrow(code);
});
