/*
 * Turns an untyped answer into a candle history, or throws. The envelope is checked first, then
 * each candle by itself against the interval and the history's `asOf`, and last the order of the
 * candles among each other. Amounts and times stay text throughout; numbers are made only to
 * compare them.
 */
import BigNumber from 'bignumber.js';
import { isRecord } from '@/api/isRecord';
import type { TicketCandle, TicketCandleHistory, TicketCandleInterval } from '../shared/candles';
import { UTC_PLUS_8_MS } from '../shared/ticketClock';
import { ticketTime } from '../ticketValues';

const MINUTE_MS = 60_000;
const PERIOD_MINUTES = { '15m': 15, '1h': 60, '4h': 240, '1d': 1440, '1w': 10_080 } as const;
/** 5 January 1970: weeks begin on Mondays. */
const FIRST_MONDAY_MS = 4 * 24 * 60 * MINUTE_MS;
const MAX_CANDLES = 120;
/**
 * Zero matches too, so parseAmount tests for it separately.
 */
const AMOUNT = /^\d{1,18}(?:\.\d{1,12})?$/;

/** Refuses a history as a whole: a chart with a hole or a wrong candle misleads. */
export function parseTicketCandles(
  value: unknown,
  interval: TicketCandleInterval,
): TicketCandleHistory {
  const { timeZone, items, ...history } = requireRecord(value);
  if (
    history.interval !== interval ||
    timeZone !== 'Asia/Shanghai' ||
    !Array.isArray(items) ||
    items.length > MAX_CANDLES
  ) {
    throw new Error('Invalid Ticket candle history');
  }
  const asOf = parseTime(history.asOf);
  const candles = items.map((item) => parseCandle(item, interval, asOf));
  // Starts have to rise strictly, so a repeated candle is refused like one out of order. The
  // comparison is of text, which relies on ticketTime giving times in one fixed form.
  for (const [index, { time }] of candles.entries()) {
    const previous = candles[index - 1];
    if (previous && time <= previous.time) throw new Error('Invalid Ticket candle period');
  }
  return { interval, timeZone, asOf, items: candles };
}

function parseCandle(value: unknown, interval: TicketCandleInterval, asOf: string): TicketCandle {
  const record = requireRecord(value);
  const time = parseTime(record.time);
  const endTime = parseTime(record.endTime);
  // Worked out here and then compared with the flag that was sent. A period ending exactly at
  // `asOf` counts as closed; one ending at 08:30 with `asOf` 08:20 must be sent as open.
  const closed = endTime <= asOf;
  if (!isPeriod(time, endTime, interval) || time > asOf || record.closed !== closed) {
    throw new Error('Invalid Ticket candle period');
  }
  const open = parseAmount(record.open);
  const high = parseAmount(record.high);
  const low = parseAmount(record.low);
  const close = parseAmount(record.close);
  const volume = parseAmount(record.volume);
  // Null is the one way to say there is no average; a field left out reaches parseAmount and
  // throws.
  const ma7 = record.ma7 === null ? null : parseAmount(record.ma7);
  const ma25 = record.ma25 === null ? null : parseAmount(record.ma25);
  // Holding open and close between low and high also ensures that low is not above high. Equal
  // values pass.
  if (BigNumber.min(open, close).lt(low) || BigNumber.max(open, close).gt(high)) {
    throw new Error('Invalid Ticket candle prices');
  }
  return { time, endTime, closed, open, high, low, close, volume, ma7, ma25 };
}

/** Periods begin at their multiples by the market's clock. */
function isPeriod(time: string, endTime: string, interval: TicketCandleInterval): boolean {
  // For a week from 2024-05-05T16:00:00Z, adding eight hours gives 6 May 00:00, day 19,849 since
  // 1970. Less the 4 days to the first Monday that is 19,845, or 2,835 whole weeks, so the
  // remainder is zero. Without the shift, days and weeks would have to begin at midnight UTC.
  const length = PERIOD_MINUTES[interval] * MINUTE_MS;
  const start = Date.parse(time);
  const origin = interval === '1w' ? FIRST_MONDAY_MS : 0;
  const offset = start + UTC_PLUS_8_MS - origin;
  return Date.parse(endTime) - start === length && offset % length === 0;
}

function requireRecord(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw new Error('Invalid Ticket candle data');
  return value;
}

function parseTime(value: unknown): string {
  // Replaces whatever ticketTime throws, so that callers see one message for a bad time in candle
  // data.
  try {
    return ticketTime(value);
  } catch {
    throw new Error('Invalid Ticket candle timestamp');
  }
}

function parseAmount(value: unknown): string {
  if (typeof value !== 'string' || !AMOUNT.test(value) || BigNumber(value).isZero()) {
    throw new Error('Invalid Ticket candle amount');
  }
  return value;
}
