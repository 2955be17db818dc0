import type { TickMarkType, Time } from 'lightweight-charts';
import type { FinancialChartPayload } from '../financialChartPayload';

const UTC_PLUS_8 = 8 * 60 * 60;
const TICKET_MIN_MOVE = 0.01;

/** Which part of "2026-05-06T16:00:00" a mark below the chart shows, by its `TickMarkType`. */
const MARK_PARTS = {
  0: [0, 4],
  1: [0, 7],
  2: [5, 10],
  3: [11, 16],
  4: [11, 19],
} as const satisfies Record<TickMarkType, readonly [from: number, to: number]>;

/**
 * Seconds from a candle's time to what its labels show: UTC+8 for the Ticket market, the phone's own
 * clock for others. The library writes UTC, so the candles are shifted; all by the same, for a clock
 * that is put back would give two candles one time.
 */
export function resolveClockShift({ market, items }: FinancialChartPayload): number {
  const newest = items.at(-1);
  if (!market || !newest) return UTC_PLUS_8;
  return -60 * new Date(newest.time * 1000).getTimezoneOffset();
}

/** Labels of shifted times. */
export function buildTimeLabels({ market, intraday }: FinancialChartPayload) {
  if (!market) {
    const toText = (time: Time) => new Date(Number(time) * 1000).toISOString();
    return {
      formatMark: (time: Time, type: TickMarkType) => toText(time).slice(...MARK_PARTS[type]),
      formatTime: (time: Time) =>
        toText(time)
          .slice(0, intraday ? 16 : 10)
          .replace('T', ' '),
    };
  }
  const format = new Intl.DateTimeFormat(market.locale, {
    timeZone: 'UTC',
    month: 'short',
    day: 'numeric',
    ...(intraday ? { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } : { year: 'numeric' }),
  });
  // The library's own marks follow the language.
  return { formatMark: undefined, formatTime: (time: Time) => format.format(Number(time) * 1000) };
}

export function buildPriceFormat({ market }: FinancialChartPayload) {
  const minMove = market?.minMove ?? TICKET_MIN_MOVE;
  const decimals = Math.max(0, Math.round(-Math.log10(minMove)));
  const format = new Intl.NumberFormat(market?.locale ?? 'en', {
    minimumFractionDigits: market ? 0 : decimals,
    maximumFractionDigits: decimals,
    useGrouping: false,
  });
  return { type: 'custom' as const, minMove, formatter: (price: number) => format.format(price) };
}
