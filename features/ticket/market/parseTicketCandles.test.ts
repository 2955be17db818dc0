/*
 * Exercises the candle parser with one sound history of two neighbouring periods, which each case
 * copies with a single thing changed. The first test proves that sound data comes back untouched,
 * the second finds out which starting times each interval accepts, and the table pins the error
 * message for each kind of bad input.
 */
import { TICKET_CANDLE_INTERVALS, type TicketCandleInterval } from '../shared/candles';
import { parseTicketCandles } from './parseTicketCandles';

/**
 * The prices touch their limits on purpose: open equals low and close equals high. The volume with
 * leading zeros shows that amounts are kept as text and not rewritten.
 */
const candle = {
  time: '2024-05-06T08:00:00Z',
  endTime: '2024-05-06T08:15:00Z',
  closed: true,
  open: '1.50',
  high: '1.60',
  low: '1.50',
  close: '1.60',
  volume: '007.5',
  ma7: null,
  ma25: '1.5',
};
/**
 * Starts exactly where `candle` ends. With `asOf` at 08:20 the first period (to 08:15) is closed
 * and this one (to 08:30) is still open, hence the `closed: false` in the history.
 */
const next = { ...candle, time: candle.endTime, endTime: '2024-05-06T08:30:00Z' };
const history = {
  interval: '15m',
  timeZone: 'Asia/Shanghai',
  asOf: '2024-05-06T08:20:00Z',
  items: [candle, { ...next, closed: false }],
};

const parse = (value: unknown, interval: TicketCandleInterval = '15m') =>
  parseTicketCandles(value, interval);
const withItems = (...items: unknown[]) => ({ ...history, items });

test('a history is taken over as it was sent', () => {
  expect(parse(history)).toEqual(history);
  expect(parse(withItems()).items).toEqual([]);
});

test('periods begin by the clock of the market', () => {
  const starts = TICKET_CANDLE_INTERVALS.flatMap((interval) =>
    ['2024-05-05T16:00:00Z', '2024-05-06T16:00:00Z', '2024-05-06T20:00:00Z', '2024-05-06T02:00:00Z']
      .filter((time) => {
        // Hours, so 15m gives 0.25 * 3,600,000 = 900,000 ms.
        const length = { '15m': 0.25, '1h': 1, '4h': 4, '1d': 24, '1w': 168 }[interval];
        const end = new Date(Date.parse(time) + length * 3_600_000);
        const endTime = end.toISOString().replace('.000', '');
        const items = [{ ...candle, time, endTime }];
        try {
          parse({ ...history, interval, asOf: '2024-06-01T00:00:00Z', items }, interval);
          return true;
        } catch {
          return false;
        }
      })
      .map((time) => `${interval} ${time.slice(8, 13)}`),
  );
  // 16:00 UTC is midnight at UTC+8, so 5 May 16:00 UTC is the start of Monday 6 May there and fits
  // a week, a day and four hours. 20:00 UTC is 04:00 there and fits only four hours; 02:00 UTC is
  // 10:00 and fits none of the three.
  expect(starts.filter((start) => !/^(15m|1h)/.test(start))).toEqual([
    '4h 05T16',
    '4h 06T16',
    '4h 06T20',
    '1d 05T16',
    '1d 06T16',
    '1w 05T16',
  ]);
});

// `next` alone fails because its copied `closed: true` contradicts an end after `asOf`. The 121
// candles are one more than the parser takes.
test.each([
  ['Invalid Ticket candle data', []],
  ['Invalid Ticket candle data', withItems(null)],
  ['Invalid Ticket candle history', { ...history, interval: '1h' }],
  ['Invalid Ticket candle history', withItems(...Array(121).fill(candle))],
  ['Invalid Ticket candle timestamp', { ...history, asOf: '2024-02-30T00:00:00Z' }],
  ['Invalid Ticket candle period', withItems(next)],
  ['Invalid Ticket candle period', withItems({ ...candle, endTime: next.endTime })],
  ['Invalid Ticket candle period', withItems(candle, candle)],
  ['Invalid Ticket candle period', { ...history, asOf: '2024-05-06T07:59:59Z' }],
  ['Invalid Ticket candle amount', withItems({ ...candle, volume: '0' })],
  ['Invalid Ticket candle amount', withItems({ ...candle, ma7: undefined })],
  ['Invalid Ticket candle prices', withItems({ ...candle, high: '1.59' })],
])('"%s"', (message, value) => {
  expect(() => parse(value)).toThrow(message);
});
