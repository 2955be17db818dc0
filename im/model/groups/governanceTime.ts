const MINUTE_MS = 60_000;

/** How long a state counts as fresh after the read that fetched it was sent. */
export const GOVERNANCE_FRESHNESS_MS = 60_000;

/** The service's time at a reading of a clock that nobody can set. */
export interface GovernanceClock {
  readonly serverEpoch: number;
  readonly monotonicEpoch: number;
}

export function governanceClock(serverNow: string, monotonicEpoch: number): GovernanceClock {
  const serverEpoch = Date.parse(serverNow);
  if (!Number.isFinite(serverEpoch) || !Number.isFinite(monotonicEpoch)) {
    throw new Error('GOV_INVALID_RESPONSE');
  }
  return { serverEpoch, monotonicEpoch };
}

/** The service's time now, in milliseconds; never before the moment at which the clock was taken. */
export function governanceServerNow(
  { serverEpoch, monotonicEpoch }: GovernanceClock,
  monotonicNow: number,
): number {
  return serverEpoch + Math.max(0, monotonicNow - monotonicEpoch);
}

/** Milliseconds until then; undefined without a time that can be read. */
export function governanceRemaining(time: string | undefined, now: number): number | undefined {
  const at = time ? Date.parse(time) : Number.NaN;
  return Number.isFinite(at) ? Math.max(0, at - now) : undefined;
}

/** Counts a minute that has begun. */
export function governanceCountdown(ms: number): {
  readonly hours: number;
  readonly minutes: number;
} {
  const total = Math.ceil(Math.max(0, ms) / MINUTE_MS);
  return { hours: Math.floor(total / 60), minutes: total % 60 };
}
