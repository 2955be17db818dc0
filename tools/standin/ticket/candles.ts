/*
 * Builds price candles from the price course, computed anew for each request instead of being
 * stored. listCandles() finds the current period, reads the earlier ones with readCandle() and
 * adds the last price to the newest. Prices are whole numbers of cents inside and become strings
 * at the end.
 */
import { invalidRequest } from '../wallet-core/envelope';
import { dice, MOVE_MS, priceAt } from './priceCourse';
import { DAY, startOfBusinessDay, toTicketTime } from './ticketTime';

const MINUTE = 60_000;
const WEEK = 7 * DAY;
const PERIODS: Record<string, number> = {
  '15m': 15 * MINUTE,
  '1h': 60 * MINUTE,
  '4h': 240 * MINUTE,
  '1d': DAY,
  '1w': WEEK,
};
/** A Monday, 00:00 in UTC+8. */
const SOME_MONDAY = Date.parse('2023-12-31T16:00:00Z');
/** How long the market has existed: its first averages are missing. */
const AGE = 52 * WEEK;
/** Looks at the price within a candle. */
const LOOKS = 60;
/** Of the longer average. */
const LEAD = 24;

/**
 * Prices are in order of time: the first is the opening price and the last the closing one.
 */
type Candle = { time: number; endTime: number; prices: number[] };

/** The last one is still forming; its price may stand elsewhere than on the usual course. */
export function listCandles(
  interval: string,
  limit: number,
  now: number,
  lastPrice: number,
): unknown {
  const period = PERIODS[interval];
  if (!period) throw invalidRequest(`Unknown interval: ${interval}`);
  const current = startOfPeriod(now, period);
  const opened = startOfPeriod(now, WEEK) - AGE;
  // LEAD extra candles come first, so the longer average has its 25 closes from the first shown
  // candle on. A limit of 10 reads 34 candles, and the first shown has index 24. Those from before
  // the market opened are dropped, which leaves 53 weekly ones at most.
  const candles = Array.from({ length: limit + LEAD }, (_, index) =>
    readCandle(current - (limit + LEAD - 1 - index) * period, period, now),
  ).filter(({ time }) => time >= opened);
  // Must happen before the closes are taken, as the last price becomes the close and may also set
  // the high or low.
  candles.at(-1)?.prices.push(lastPrice);

  const closes = candles.map(({ prices }) => prices.at(-1) ?? 0);
  const items = candles.map(({ time, endTime, prices }, index) => ({
    time: toTicketTime(time),
    endTime: toTicketTime(endTime),
    closed: endTime <= now,
    open: toPrice(prices[0] ?? 0),
    high: toPrice(Math.max(...prices)),
    low: toPrice(Math.min(...prices)),
    close: toPrice(closes[index] ?? 0),
    volume: String(volumeOf(time, Math.min(endTime, now))),
    ma7: average(closes, index, 7),
    ma25: average(closes, index, 25),
  }));
  return {
    interval,
    timeZone: 'Asia/Shanghai',
    asOf: toTicketTime(now),
    items: items.slice(-limit),
  };
}

export function toPrice(cents: number): string {
  return (cents / 100).toFixed(2);
}

/** Never nothing, as somebody always trades. */
export function volumeOf(from: number, to: number): number {
  const rate = 2 + dice(Math.floor(from / (15 * MINUTE)), 7, 5);
  return 1 + Math.floor((to - from) / MOVE_MS) * rate;
}

/**
 * Weeks are counted from a known Monday, shorter periods from the start of the business day. At
 * 05:30 of that day, a 4h candle began at 04:00.
 */
function startOfPeriod(time: number, period: number): number {
  if (period === WEEK) return time - ((time - SOME_MONDAY) % WEEK);
  const day = startOfBusinessDay(time);
  return day + Math.floor((time - day) / period) * period;
}

function readCandle(time: number, period: number, now: number): Candle {
  const endTime = time + period;
  const step = period / LOOKS;
  // A finished 15m candle is looked at every 15 seconds, which makes 61 prices with both ends.
  // Seven minutes in, there are 29, and at the very start one, so a candle isn't empty.
  const looks = Math.floor((Math.min(endTime, now) - time) / step);
  const prices = Array.from({ length: looks + 1 }, (_, look) => priceAt(time + look * step));
  return { time, endTime, prices };
}

/**
 * Null until enough closes exist: the average of 7 begins at index 6.
 */
function average(closes: readonly number[], index: number, length: number): string | null {
  if (index + 1 < length) return null;
  const sum = closes.slice(index + 1 - length, index + 1).reduce((total, close) => total + close);
  return (sum / length / 100).toFixed(4);
}
