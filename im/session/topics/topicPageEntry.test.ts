/*
 * Checks how a held topics entry takes in new pages and ages, with the time handed in instead of
 * read from a clock. The cases start from the same entry: a and b read at minute 0, c and d put
 * behind them at minute 20. Topics are retained for 30 minutes, so c and d last until minute 50.
 */
import type { GroupTopic, GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { currentTopicsEntry, type RememberTopicsOptions, storeTopicsPage } from './topicPageEntry';

const MINUTE = 60_000;

function page(ids: string, changes: Partial<GroupTopicsPage> = {}): GroupTopicsPage {
  const items = [...ids].map((topicId) => ({ topicId }) as GroupTopic);
  const fields = { groupId: 'g1', canManage: false, canCreate: false, orderRevision: '1' };
  return { ...fields, items, hasMore: true, nextCursor: `after ${ids}`, ...changes };
}

/** The first page and one more, twenty minutes later. */
function held() {
  const first = storeTopicsPage(undefined, 'g1', page('ab'), {}, 0);
  const more = { append: true, freshTopicIds: ['c', 'd'] };
  return storeTopicsPage(first, 'g1', page('abcd'), more, 20 * MINUTE);
}

function store(next: GroupTopicsPage, minute: number, options: RememberTopicsOptions = {}) {
  const entry = storeTopicsPage(held(), 'g1', next, options, minute * MINUTE);
  return entry && { ids: entry.page.items.map(({ topicId }) => topicId).join(''), entry };
}

// b was on the old first page and is missing from the new one, so it goes; d lay behind that page
// and is retained until 50, so it stays.
test('a new first page keeps the later topics behind it, and where the list goes on', () => {
  const { ids, entry } = store(page('ac'), 25) ?? {};
  expect(ids).toBe('acd');
  expect(entry?.page.nextCursor).toBe('after abcd');
});

test('in another order nothing that was held counts', () => {
  const other = { orderRevision: '2' };
  expect(store(page('ba', other), 25)?.ids).toBe('ba');
  expect(store(page('bacd', other), 25, { append: true })).toBeUndefined();
});

test('later topics go when they are too old, unless somebody looks at them', () => {
  expect(store(page('ab'), 55)?.ids).toBe('ab');
  // c and d now last until 55 + 30 = 85, so all four are still there at minute 80.
  const { ids, entry } = store(page('ab'), 55, { retainLoaded: true }) ?? {};
  expect(ids).toBe('abcd');
  expect(entry && currentTopicsEntry(entry, 80 * MINUTE)?.page.items).toHaveLength(4);
});

test('a page whose later topics have become too old falls back to its first ones', () => {
  const { entry } = store(page('ab'), 25) ?? {};
  // c and d ended at 50, while the first page, read at 25, lasts until 55. The end is exclusive:
  // at 55 itself nothing is left.
  const current = entry && currentTopicsEntry(entry, 51 * MINUTE);
  expect(current?.page).toMatchObject({ nextCursor: 'after ab', items: [{}, {}] });
  expect(entry && currentTopicsEntry(entry, 55 * MINUTE)).toBeUndefined();
});
