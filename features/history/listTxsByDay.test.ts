/*
 * Two days arrive interleaved and only the days get sorted: 'a' at noon stays above 'd' at one in
 * the morning because it came first.
 */
import { listTxsByDay } from './listTxsByDay';
import { txRecord } from './testing/txFixtures';

test('the history runs from the latest day down and keeps the order within a day', () => {
  const at = (id: string, day: number, hour: number) =>
    txRecord(id, { created_at: new Date(2026, 0, day, hour).getTime() / 1000 });
  const rows = listTxsByDay([at('a', 9, 12), at('b', 10, 3), at('c', 10, 8), at('d', 9, 1)]);
  expect(rows.map((row) => (typeof row === 'string' ? row : row.id))).toEqual([
    '2026/01/10',
    'b',
    'c',
    '2026/01/09',
    'a',
    'd',
  ]);
});
