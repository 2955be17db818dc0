export interface RealtimeRetryBudget {
  readonly maxAttempts: number;
  readonly maxElapsedMs: number;
  readonly baseDelayMs: number;
  readonly maxDelayMs: number;
}

export const REALTIME_RETRY_BUDGET: RealtimeRetryBudget = {
  maxAttempts: 6,
  maxElapsedMs: 60_000,
  baseDelayMs: 750,
  maxDelayMs: 8000,
};

/**
 * Milliseconds until the next attempt, counted from 0; null once the budget is spent. The waits double,
 * and chance spreads them, so that phones which lost the server together don't all return at once.
 */
export function realtimeRetryDelay(
  attempt: number,
  elapsedMs: number,
  random: () => number = Math.random,
  budget = REALTIME_RETRY_BUDGET,
): number | null {
  const { maxAttempts, maxElapsedMs, baseDelayMs, maxDelayMs } = budget;
  if (!Number.isInteger(attempt) || attempt < 0 || attempt >= maxAttempts) return null;
  if (elapsedMs < 0 || elapsedMs >= maxElapsedMs) return null;
  const chance = Math.min(1, Math.max(0, random()));
  const delay = Math.min(maxDelayMs, baseDelayMs * 2 ** attempt) * (0.5 + 0.5 * chance);
  return Math.min(Math.round(delay), maxElapsedMs - elapsedMs);
}
