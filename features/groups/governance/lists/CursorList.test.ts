/*
 * Checks how CursorList joins pages and which of several reads it believes, with reads that settle
 * only when the test says so.
 */
import { CursorList } from './CursorList';

type Page = { items: string[]; nextCursor: number };

/** Answers in the order in which the test gives them. */
function openList() {
  // waiting[n] belongs to the n-th read, counted from 0; it is there as soon as reload or loadMore
  // returns, since the list calls read before its first await.
  const waiting: { resolve: (page: Page) => void; reject: (error: Error) => void }[] = [];
  const list = new CursorList<string, number>({
    first: 0,
    isCurrent: () => true,
    read: () => new Promise((resolve, reject) => waiting.push({ resolve, reject })),
    idOf: (item) => item,
    most: 4,
  });
  return { list, waiting };
}

test('pages join without repeats up to the most, and a failed one keeps what is there', async () => {
  const { list, waiting } = openList();
  const first = list.reload();
  waiting[0]?.resolve({ items: ['a', 'b'], nextCursor: 2 });
  await first;
  const lost = list.loadMore();
  waiting[1]?.reject(new Error('lost'));
  await lost;
  expect(list.getState()).toEqual({ items: ['a', 'b'], next: 2, busy: false, failed: true });
  const more = list.loadMore();
  // b is already held and e would be the fifth of at most 4, so a, b, c, d remain; next still
  // becomes 5.
  waiting[2]?.resolve({ items: ['b', 'c', 'd', 'e'], nextCursor: 5 });
  await more;
  expect(list.getState()).toMatchObject({ items: ['a', 'b', 'c', 'd'], next: 5, failed: false });
});

test('only the last read counts', async () => {
  const { list, waiting } = openList();
  const reads = [list.reload(), list.reload()];
  waiting[1]?.resolve({ items: ['new'], nextCursor: 0 });
  waiting[0]?.resolve({ items: ['old'], nextCursor: 0 });
  await Promise.all(reads);
  expect(list.getState().items).toEqual(['new']);
  const dropped = list.reload();
  list.drop();
  // After drop this failure must not set failed.
  waiting[2]?.reject(new Error('lost'));
  await dropped;
  expect(list.getState()).toMatchObject({ items: ['new'], busy: false, failed: false });
});
