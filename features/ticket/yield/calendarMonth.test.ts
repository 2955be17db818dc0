/*
 * Checks the calendar's grid at its edges: the number of weeks, the first and last day shown, and
 * which days are quiet.
 */
import { calendarMonth } from './calendarMonth';

// February 2026 would fit four weeks but is filled up to five; May needs ceil((5 + 31) / 7) = 6.
test.each([
  ['28 days from a Sunday on', '2026-02-11', 0, '2026-02', 5, '2026-02-01', '2026-03-07'],
  ['31 days from a Friday on', '2026-05-06', 0, '2026-05', 6, '2026-04-26', '2026-06-06'],
  ['the year before', '2026-01-31', -1, '2025-12', 5, '2025-11-30', '2026-01-03'],
])('%s', (_name, day, offset, name, weeks, first, last) => {
  const month = calendarMonth(day, offset);
  const days = month.weeks.flat();
  expect([month.name, month.weeks.length]).toEqual([name, weeks]);
  expect([days[0]?.date, days.at(-1)?.date]).toEqual([first, last]);
});

test('weekends and days of other months are quiet', () => {
  const days = calendarMonth('2026-05-06', 0).weeks.flat();
  const loud = days.filter(({ isQuiet }) => !isQuiet).map(({ date }) => Number(date.slice(8)));
  expect(loud.slice(0, 7)).toEqual([1, 4, 5, 6, 7, 8, 11]);
  // May's 31 days less five Saturdays and five Sundays.
  expect(loud).toHaveLength(21);
});
