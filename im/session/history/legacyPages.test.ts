/*
 * Runs the older history through the chat operations with a real store and writer and a mocked
 * page reader. `open` builds a signed-in account anew for each test, and the tests then look at
 * the times in the store, the flag for more pages and the calls to the reader. Messages carry
 * their time as their id, so a list of times shows exactly which pages arrived.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { rememberImPrivateHistoryBoundary } from '@/im/storage/privateHistoryBoundary';
import { createNativeImChats } from '../chatOperations';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';

const SAVED = `file:///data/user/0/app/cache/legacy-im-history-${'a'.repeat(36)}/media/${'b'.repeat(64)}.jpg`;

const legacyMessage = (sentTime: number, change: Partial<NativeImMessage> = {}) =>
  receivedMessage({ id: `m${sentTime}`, sentTime, historySource: 'rongcloud', ...change });

/** An account without a connection whose older history holds 50 messages of "you". */
function open() {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const chats = createNativeImChats(store, writer);
  writer.write({ payload: messagingPayload('me') });
  // The cursor is the number of the last message in the page. '50' gives 31 to 50 and the cursor
  // '30'; '10' gives 1 to 10, no cursor and no more pages.
  const readPage = jest.fn(async (_kind, _targetId, cursor = '50', size = 20) => {
    const end = Number(cursor);
    const start = Math.max(0, end - size);
    return {
      messages: Array.from({ length: end - start }, (_, id) => legacyMessage(start + id + 1)),
      hasMore: start > 0,
      cursor: start > 0 ? String(start) : undefined,
      mediaCacheRebuilt: false,
    };
  });
  chats.setLegacyHistory({
    owner: { scopeKey: 'scope', imUserId: 'me' },
    conversations: [
      {
        key: 'private:you',
        kind: 'private',
        targetId: 'you',
        unreadCount: 0,
        mentionCount: 0,
        pinned: false,
      },
    ],
    groups: [],
    profiles: new Map(),
    coverage: 'database-reader',
    readPage,
  });
  const times = () =>
    store
      .getSnapshot()
      .messages.get('private:you')
      ?.map(({ sentTime }) => sentTime) ?? [];
  const hasMore = () => store.getSnapshot().historyHasMore.get('private:you');
  return { writer, store, readPage, times, hasMore, ...chats.operations };
}

/**
 * Takes the last number first: `upTo(50, 31)` counts upwards from 31 to 50.
 */
const upTo = (last: number, first: number) =>
  Array.from({ length: last - first + 1 }, (_, id) => first + id);

test('the older history is read page by page, and from its end again once it is gone', async () => {
  const { loadConversation, times, hasMore, writer } = open();
  await loadConversation('private', 'you');
  expect([times(), hasMore()]).toEqual([upTo(50, 31), true]);
  // Two loads at the same time bring one page, not two: the list reaches back to 11 and not to 1.
  await Promise.all([1, 2].map(() => loadConversation('private', 'you', { earlier: true })));
  expect(times()).toEqual(upTo(50, 11));
  await loadConversation('private', 'you', { earlier: true });
  expect([times(), hasMore()]).toEqual([upTo(50, 1), false]);
  // With the list gone, the next load begins at the end again, although it asks for earlier
  // messages.
  writer.setMessages(new Map());
  await loadConversation('private', 'you', { earlier: true });
  expect(times()).toEqual(upTo(50, 31));
});

test('nothing shows that was cleared, and nothing of another account', async () => {
  const { loadConversation, times, hasMore, writer, readPage } = open();
  // The boundary is 40 milliseconds after the epoch, on the same scale as the messages' times. Of
  // the page from 31 to 50 only 41 to 50 show, and nothing further back is offered.
  await rememberImPrivateHistoryBoundary('me', 'you', new Date(40).toISOString());
  await loadConversation('private', 'you');
  expect([times(), hasMore()]).toEqual([upTo(50, 41), false]);
  writer.setMessages(new Map());
  // Not awaited yet, so that the account changes while the load is under way; its page must then
  // not reach the emptied list.
  const loading = loadConversation('private', 'you');
  writer.write({ payload: messagingPayload('other') });
  await loading;
  expect(times()).toEqual([]);
  // Forgets the earlier calls, so that the last check concerns only the load under the other
  // account.
  readPage.mockClear();
  await loadConversation('private', 'you');
  expect(readPage).not.toHaveBeenCalled();
});

test('a medium is read again with its page, and what the reader has thrown away is gone', async () => {
  const { retryLegacyMedia, writer, store, readPage } = open();
  const media = { mediaUri: SAVED, mediaLocalUri: SAVED, legacyMediaPageCursor: '70' };
  writer.setMessages(
    new Map([
      ['private:you', [legacyMessage(60, media)]],
      ['group:g', [legacyMessage(5, { ...media, conversationKind: 'group', targetId: 'g' })]],
    ]),
  );
  // Has the id of the held message but a new address, so the merge can put it in the old one's
  // place.
  const healed = legacyMessage(60, { mediaUri: 'https://media.example/60.jpg' });
  readPage.mockResolvedValueOnce({
    messages: [healed],
    hasMore: false,
    cursor: undefined,
    mediaCacheRebuilt: true,
  });
  await retryLegacyMedia('private', 'you', 'm60');
  expect(readPage).toHaveBeenCalledWith('private', 'you', '70', 20);
  const { messages } = store.getSnapshot();
  expect(messages.get('private:you')?.[0]?.mediaUri).toBe(healed.mediaUri);
  // The group wasn't read, yet its medium is lost too: a rebuilt cache invalidates saved files in
  // all held lists, not just in the chat whose page was read.
  expect(messages.get('group:g')?.[0]?.legacyMedia?.status).toBe('unavailable');
});
