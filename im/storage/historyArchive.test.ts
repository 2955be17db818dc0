/*
 * Tests of the history archive against SQLite, mostly by writing messages and reading their ids
 * back. Pages, single messages, removals and group changes go in through the archive's own
 * methods, so a test shows what a later read gives and not how the rows look. Two answers are kept
 * apart throughout: an empty list means that nothing is there, null means that the archive can't
 * tell. The last tests damage the file on disk and open it again to see which removals survive.
 */
import { ImConversationType, ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { clock } from '@/platform/clock/clock';
import { openSqlite } from '@/platform/sqlite/sqlite';
import { damageSqliteFile, resetSqlite } from '@/platform/sqlite/sqlite.node';
import { createHistoryArchive, type ImHistoryArchive, type ImHistoryScope } from './historyArchive';

const chat: ImHistoryScope = { owner: 'me', type: ImConversationType.PRIVATE, target: 'u1' };
const group: ImHistoryScope = { owner: 'me', type: ImConversationType.GROUP, target: 'g1' };
/**
 * Stands for a caller whose work never goes stale; the tests of late work pass a function that
 * changes its answer.
 */
const always = () => true;

let archive: ImHistoryArchive;
// The archive is built after the reset, so that no test meets the messages, gaps or tombstones of
// the one before.
beforeEach(() => {
  resetSqlite();
  archive = createHistoryArchive(openSqlite('history.db'));
});

/**
 * The text equals the id, which lets a test see whether the words of a message came through. The
 * fields are spread last and can override what the scope gave, as the stray message does with its
 * target.
 */
function message(
  id: string,
  sentTime: number,
  fields: ImTransportMessage = {},
  scope = chat,
): ImTransportMessage {
  return {
    messageUId: id,
    sentTime,
    conversationType: scope.type,
    targetId: scope.target,
    senderUserId: 'u1',
    messageType: ImMessageType.TEXT,
    text: id,
    ...fields,
  };
}

/**
 * Carries the original with its words, so that a test can check that they don't get out by way of
 * the recall.
 */
const recall = (id: string, sentTime: number) =>
  message(id, sentTime, { messageType: ImMessageType.RECALL, originalMessage: message(id, 1) });
/**
 * Null stays null, or a page that the archive can't vouch for would look like an empty one.
 */
const ids = (messages: readonly ImTransportMessage[] | null) =>
  messages?.map(({ messageUId }) => messageUId) ?? null;
/**
 * Needs a stored message with the id "last" as its anchor; without it the result is empty. Older
 * messages come first, newest to oldest, then the anchor. So times 50, 40, 10, 5 and an anchor at
 * 60 are read in just that order, with "last" at the end.
 */
const everything = async (scope = chat) => ids(await archive.readAround(scope, 'last', 100));

describe('pages', () => {
  test('messages of one moment survive the edge of a page, on the way in and out', async () => {
    // A `before` of 0 asks for the newest page. Three messages for a limit of three leave open
    // whether older ones exist.
    await archive.savePage(chat, 0, 3, [message('d', 40), message('c2', 30), message('c1', 30)]);
    await archive.savePage(chat, 30, 3, [message('c0', 30), message('b', 20), message('a', 10)]);

    // A limit of 2 would cut between c2 and c1. All messages of time 30 come along, since the next
    // page asks for what is before 30 and would skip the rest of that moment.
    expect(ids(await archive.readWindow(chat, 2))).toEqual(['d', 'c2', 'c1', 'c0']);
    expect(ids(await archive.readPage(chat, 41, 2))).toEqual(['d', 'c2', 'c1', 'c0']);
    expect(ids(await archive.readPage(chat, 30, 2))).toEqual(['b', 'a']);
    // Two messages are known before 30. The page that brought them was full, so a third may exist
    // and the archive gives no answer.
    expect(await archive.readPage(chat, 30, 3)).toBeNull();
  });

  test('what the server no longer has disappears, also when it comes again', async () => {
    await archive.remember(chat, [message('gone', 20), message('below', 5), message('above', 50)]);
    // This page speaks for the times from 10 up to 45. "gone" at 20 lies within and is missing
    // from it, so it is removed and later refused; 5 and 50 lie outside and stay.
    await archive.savePage(chat, 45, 2, [message('c', 40), message('a', 10)]);
    await archive.remember(chat, [message('gone', 20), message('last', 60)]);
    expect(await everything()).toEqual(['above', 'c', 'a', 'below', 'last']);

    // An empty page has no oldest message to measure by, so the option says how far the emptiness
    // reaches. The message at 50 goes, the one at 60 stays.
    await archive.savePage(chat, 0, 20, [], { emptyBefore: 50, exhausted: true });
    expect(ids(await archive.readPage(chat, 55, 20))).toEqual([]);
    expect(ids(await archive.readWindow(chat, 20))).toEqual(['last']);
  });

  // Number 2 has the time 25 and number 3 the time 20. The newest page holds 4 and 3, and its
  // times from 20 to 30 enclose number 2, which it doesn't list. Saving that page again must not
  // take number 2 for deleted, because by its number it belongs below the page.
  test('times that do not quite follow the numbers hide nothing', async () => {
    const [a, b, c, d] = [10, 25, 20, 30].map((sentTime, index) =>
      message(`${index + 1}`, sentTime, { messageSeq: index + 1 }),
    ) as [ImTransportMessage, ImTransportMessage, ImTransportMessage, ImTransportMessage];
    await archive.savePage(chat, 0, 2, [d, c]);
    await archive.savePage(chat, 20, 2, [b, a]);
    await archive.savePage(chat, 0, 2, [d, c]);
    expect(ids(await archive.readWindow(chat, 20))).toEqual(['4', '2', '3', '1']);
  });

  test('the archive answers only without a gap', async () => {
    // Nothing was saved yet, so the answer is null and not an empty page.
    expect(await archive.readPage(chat, 100, 2)).toBeNull();
    await archive.savePage(chat, 101, 2, [message('f', 100), message('e', 90)]);
    // Leaves a gap between 61 and 90. A page of two from 101 is still complete, a page of three
    // would have to cross the gap, and the window stops at it.
    await archive.savePage(chat, 61, 2, [message('c', 60), message('b', 50)]);
    expect(ids(await archive.readPage(chat, 101, 2))).toEqual(['f', 'e']);
    expect(await archive.readPage(chat, 101, 3)).toBeNull();
    expect(ids(await archive.readWindow(chat, 20))).toEqual(['f', 'e']);

    // Reaches from 90 down to 60 and so joins the two stretches.
    await archive.savePage(chat, 90, 2, [message('d', 70), message('c', 60)]);
    // One message for a limit of two shows that the history begins here. That is why the reads
    // below may return fewer than 20 messages, or none before 40.
    await archive.savePage(chat, 50, 2, [message('a', 40)]);
    expect(ids(await archive.readPage(chat, 101, 20))).toEqual(['f', 'e', 'd', 'c', 'b', 'a']);
    expect(ids(await archive.readPage(chat, 40, 20))).toEqual([]);
    // What is known ends at 101; a message at 101 itself could be missing from an answer for 102.
    expect(await archive.readPage(chat, 102, 20)).toBeNull();
  });

  test('what was sent while the newest page was on its way is no part of it', async () => {
    const now = clock.now();
    await archive.savePage(chat, 0, 1, [message('a', now - 20)]);
    await archive.savePage(chat, 0, 1, [message('c', now)]);
    // The first page had "a" as its newest, yet "b" turns up later at now - 10. The archive must
    // not count the time between "a" and the moment of saving as known, or this read would wrongly
    // skip "b".
    expect(await archive.readPage(chat, now, 1)).toBeNull();
    await archive.savePage(chat, now, 2, [message('b', now - 10), message('a', now - 20)]);
    expect(ids(await archive.readWindow(chat, 20))).toEqual(['c', 'b', 'a']);
  });

  test('gives both sides of an anchor', async () => {
    await archive.remember(
      chat,
      ['a', 'b', 'c', 'd', 'e'].map((id) => message(id, id < 'c' ? 10 : 20)),
    );
    // The limit holds for both sides: two older ones, newest first, then two from the anchor on,
    // with the anchor counted. "e" is the third on that side and is left out. An unknown anchor
    // gives an empty list.
    expect(ids(await archive.readAround(chat, 'c', 2))).toEqual(['b', 'a', 'c', 'd']);
    expect(ids(await archive.readAround(chat, 'x', 2))).toEqual([]);
  });
});

// The last value is the text that may be read afterwards. Undefined fits a message that is absent
// as well as one that has no text.
test.each<[string, (scope: ImHistoryScope) => Promise<unknown>, string | undefined]>([
  ['a recall before its message', (scope) => archive.tombstone(scope, 'm', 'recall'), undefined],
  ['a recalled copy', (scope) => archive.remember(scope, [recall('m', 10)]), ''],
  ['a deletion', (scope) => archive.tombstone(scope, 'm', 'delete'), undefined],
])('%s holds against a late copy, which a read in flight brings', async (_name, take, text) => {
  await take(chat);
  // The full copy arrives after the removal. "n" comes with it to show that the rest of the page
  // is stored as usual.
  await archive.savePage(chat, 0, 20, [message('m', 10), message('n', 20)]);
  const [n, m] = await archive.readWindow(chat, 20);
  expect(n?.text).toBe('n');
  expect(m?.text).toBe(text);
  expect(m?.originalMessage).toBeUndefined();
});

test("the other person's recall reaches their own words alone, stored or not", async () => {
  const mine = (id: string, sentTime: number) => message(id, sentTime, { senderUserId: 'me' });
  await archive.remember(chat, [mine('a', 10), message('theirs', 20), message('last', 40)]);
  // When "b" is taken back, its sender isn't known here yet. The copy that arrives later turns out
  // to be the owner's and must be kept, while "theirs" must stay away.
  for (const id of ['a', 'b', 'theirs']) await archive.takeBackOthers(chat, id);
  await archive.remember(chat, [mine('b', 30), message('theirs', 20)]);
  expect(await everything()).toEqual(['b', 'a', 'last']);
});

test('messages that come in a burst are stored together, each in its order', async () => {
  const file = openSqlite('burst.db');
  const transaction = jest.spyOn(file, 'transaction');
  archive = createHistoryArchive(file);
  const [first, second] = [message('first', 1), message('second', 2)];
  const other = message('last', 3, {}, group);
  // Three calls without a wait between them, for two conversations. The third adds to the messages
  // of the first, and their order within the chat is kept.
  const burst = [
    archive.remember(chat, [first]),
    archive.remember(group, [other]),
    archive.remember(chat, [second, message('last', 3)]),
  ];
  // Refused before it joins the burst, so it fails alone and costs no transaction.
  await expect(archive.remember(chat, [other])).rejects.toThrow('IM_HISTORY_SCOPE_INVALID');
  await Promise.all([...burst, archive.tombstone(chat, 'first', 'delete')]);
  // One transaction for the three calls that store, one for the tombstone.
  expect(transaction).toHaveBeenCalledTimes(2);
  expect([await everything(), await everything(group)]).toEqual([['second', 'last'], ['last']]);
});

test('unsent messages stay out; a message of another chat refuses the whole batch', async () => {
  const unsent = message('sending', 10, { sentStatus: ImSentStatus.SENDING });
  await archive.remember(chat, [unsent, message('last', 20)]);
  // The scope says u1. The good message "x" beside it must not be stored either.
  const stray = message('stray', 40, { targetId: 'u2' });
  await expect(archive.savePage(chat, 0, 20, [message('x', 30), stray])).rejects.toThrow(
    'IM_HISTORY_SCOPE_INVALID',
  );
  expect(await everything()).toEqual(['last']);
  expect(await everything({ ...chat, owner: 'other' })).toEqual([]);
});

test('a clear takes all that is there, though the clock lags, and lets nothing of it return', async () => {
  // Newer than the clock, so a clear that went by the clock alone would leave this message behind.
  const ahead = clock.now() + 2000;
  await archive.savePage(chat, 0, 20, [message('new', ahead), message('old', 10)]);
  await archive.clear(chat);
  await archive.remember(chat, [message('new', ahead), message('last', ahead + 1)]);
  expect(await everything()).toEqual(['last']);
  // The clear also drops what was known of the gaps. The page saved before had reached the
  // beginning, yet the archive no longer claims that nothing is there.
  expect(await archive.readPage(chat, 20, 20)).toBeNull();

  // An earlier time than that of the clear before; the message at ahead + 1 is newer than both and
  // stays.
  await archive.clear(chat, ahead - 1);
  expect(await everything()).toEqual(['last']);
});

test('what is written right after a clear stays, though the clock is ahead', async () => {
  // The clear has to end at the newest stored message. If it ran up to the clock, it would swallow
  // "last", which is one millisecond younger than "old" and still 999 behind the clock.
  const cleared = clock.now() - 1000;
  await archive.remember(chat, [message('old', cleared)]);
  await archive.clear(chat);
  await archive.remember(chat, [message('last', cleared + 1)]);
  expect(await everything()).toEqual(['last']);
});

describe('groups', () => {
  // Number 3 gets the time 30, so that times and numbers agree.
  const numbered = (id: string, messageSeq: number) =>
    message(id, messageSeq * 10, { messageSeq }, group);
  const position = (cursor: string, clearSequence = 0, deletedIds: string[] = []) => ({
    cursor,
    clearSequence,
    hasMore: false,
    deletedIds,
  });

  // The head gives the group its first position, cursor 1. The changes below can be stored because
  // they name that cursor.
  beforeEach(() =>
    archive.savePage(group, 0, 20, [numbered('c', 3), numbered('b', 2), numbered('a', 1)], {
      groupHead: { ...position('1'), current: always },
    }),
  );

  // Clearing up to number 1 takes "a" and refuses "late", which has the same number; "b" goes by
  // its id. So "d" alone counts as stored, and "c" is the one old message left.
  test('changes follow their cursor, and what they delete or clear is gone', async () => {
    const stored = await archive.saveGroupDelta(
      group,
      '1',
      [numbered('d', 4), numbered('late', 1)],
      position('2', 1, ['b']),
      always,
    );
    expect(ids(stored)).toEqual(['d']);
    expect(ids(await archive.readWindow(group, 20))).toEqual(['d', 'c']);
    expect(await archive.readGroupPosition(group)).toEqual({
      cursor: '2',
      clearSequence: 1,
      hasMore: false,
    });
  });

  test('of two that follow one cursor, only the first is stored', async () => {
    const follow = (id: string) =>
      archive.saveGroupDelta(group, '1', [numbered(id, 4)], position(id), always);
    // Both start from cursor 1. The first moves the position to "x", so the second no longer finds
    // the cursor it expects, and neither does the reset below.
    const [first, second] = await Promise.allSettled([follow('x'), follow('y')]);
    expect(first.status).toBe('fulfilled');
    expect(second).toMatchObject({ reason: new Error('IM_HISTORY_CHANGED') });
    expect(ids(await archive.readWindow(group, 20))).toEqual(['x', 'c', 'b', 'a']);
    expect(await archive.resetGroupPosition(group, '1', true, always)).toBe(false);
  });

  test.each<[string, (isCurrent: () => boolean) => Promise<unknown>]>([
    [
      'a page of changes',
      (isCurrent) =>
        archive.saveGroupDelta(group, '1', [numbered('d', 4)], position('2', 2), isCurrent),
    ],
    ['a reset', (isCurrent) => archive.resetGroupPosition(group, '1', true, isCurrent)],
  ])('%s: undone when it turns out late', async (_name, work) => {
    // The first question is answered with yes, later ones with no. The work therefore begins and
    // is found late on a further check, after which messages and position must be as before.
    let answers = 1;
    await expect(work(() => answers-- > 0)).rejects.toThrow('IM_HISTORY_CHANGED');
    expect(ids(await archive.readWindow(group, 20))).toEqual(['c', 'b', 'a']);
    expect(await archive.readGroupPosition(group)).toMatchObject({ cursor: '1', clearSequence: 0 });
  });

  test('after a refused cursor the group starts anew, and deleted messages stay deleted', async () => {
    await archive.tombstone(group, 'b', 'delete');
    // With `drop` set the stored messages go as well, but the tombstone of "b" outlives them and
    // holds against the next page.
    expect(await archive.resetGroupPosition(group, '1', true, always)).toBe(true);
    expect(await archive.readWindow(group, 20)).toEqual([]);
    const head = { groupHead: { ...position('9'), current: always } };
    await archive.savePage(group, 0, 20, [numbered('c', 3), numbered('b', 2)], head);
    expect(ids(await archive.readWindow(group, 20))).toEqual(['c']);
    // The save before has already set a position, so a second page with a head is refused.
    await expect(archive.savePage(group, 0, 20, [], head)).rejects.toThrow('IM_HISTORY_CHANGED');
  });
});

test.each<
  [string, (content: Buffer) => Uint8Array, Record<'deleted' | 'other' | 'group', string[]>]
>([
  [
    'its head',
    (content) => content.fill('x', 0, 100),
    { deleted: [], other: ['new', 'old'], group: ['new', 'old'] },
  ],
  [
    'a page',
    (content) => {
      // Rounds down to the start of the 4096-byte block that holds the text: an offset of 10000
      // gives 8192, and the bytes up to 12288 are overwritten.
      const start = Math.floor(content.indexOf('in the middle') / 4096) * 4096;
      return content.fill('x', start, start + 4096);
    },
    { deleted: ['early', 'late'], other: ['new'], group: ['new'] },
  ],
  [
    'its end',
    (content) => content.subarray(0, content.length / 2),
    { deleted: ['early'], other: ['new'], group: ['new'] },
  ],
])(
  'a file that has lost %s is replaced; what was removed stays away as far as it can be read',
  async (_name, damage, left) => {
    const other = { ...chat, owner: 'somebody else on this phone' };
    const clearedGroup = (cursor: string, clearSequence: number) => ({
      groupHead: { cursor, clearSequence, hasMore: false, deletedIds: [], current: always },
    });
    // Each text has 500 characters, which spreads the 200 rows over many blocks of the file.
    // Damage in one place can then leave others readable. The times run from 1000 down to 801.
    const page = Array.from({ length: 200 }, (_, index) => {
      const id = { 10: 'early', 100: 'in the middle', 190: 'late' }[index] ?? `${index}`;
      return message(id, 1000 - index, { text: 'long '.repeat(100) });
    });
    await archive.clear(other, 500);
    await archive.savePage(group, 0, 20, [], clearedGroup('1', 2));
    await archive.savePage(chat, 0, 300, page);
    for (const id of ['early', 'late']) await archive.tombstone(chat, id, 'delete');
    await damageSqliteFile('history.db', damage);

    // A new archive over the same file name, which meets the damage with its first operations.
    archive = createHistoryArchive(openSqlite('history.db'));
    // "old" lies below both limits set before: its time 400 is under the clear at 500, and its
    // number 2 is within the group's clear up to 2. It shows up again only if that limit was lost
    // with the file.
    const served = (scope: ImHistoryScope) => [
      message('new', 600, { messageSeq: 3 }, scope),
      message('old', 400, { messageSeq: 2 }, scope),
    ];
    // Started together, so that operations already waiting have to cope with the replacement too.
    // The group's new head says 0 as its clear, so a limit of 2 can come only from the damaged
    // file.
    await Promise.all([
      archive.readPage(chat, 2000, 300),
      archive.clear({ ...chat, target: 'u2' }),
      archive.savePage(other, 0, 20, served(other)),
      archive.savePage(group, 0, 20, served(group), clearedGroup('2', 0)),
    ]);
    // Offers all 200 messages again; those missing from the window afterwards are the ones whose
    // tombstones were rescued.
    await archive.savePage(chat, 0, 300, page);
    const shown = ids(await archive.readWindow(chat, 300));
    expect({
      deleted: ids(page)?.filter((id) => !shown?.includes(id)),
      other: ids(await archive.readWindow(other, 20)),
      group: ids(await archive.readWindow(group, 20)),
    }).toEqual(left);
  },
);
