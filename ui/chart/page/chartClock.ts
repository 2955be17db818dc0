import type { FinancialChartPayload } from '../financialChartPayload';

const UTC_PLUS_8 = 8 * 60 * 60;

/**
 * Seconds from a candle's time to what the labels show: the library writes UTC. One shift for the whole
 * chart, for a clock that is put back would give two candles the same time.
 */
export function resolveClockShift({ market, items }: FinancialChartPayload): number {
  const newest = items.at(-1);
  if (!market || !newest) return UTC_PLUS_8;
  return -60 * new Date(newest.time * 1000).getTimezoneOffset();
}

/** "2026-05-06 16:00", or the day alone. Takes times that are shifted already. */
export function formatShiftedTime(time: number, intraday: boolean): string {
  return new Date(time * 1000)
    .toISOString()
    .slice(0, intraday ? 16 : 10)
    .replace('T', ' ');
}
