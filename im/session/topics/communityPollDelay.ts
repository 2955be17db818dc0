const FIRST_MS = 2000;
const IDLE_STEP_MS = 1500;
const MAX_IDLE_MS = 15_000;
const MAX_FAILED_MS = 60_000;
const JITTER = 0.4;

/** How long to wait for the next look: longer while nobody writes, and much longer while it fails. */
export function communityPollDelay(failures: number, idlePolls: number): number {
  const delay =
    failures > 0
      ? Math.min(MAX_FAILED_MS, FIRST_MS * 2 ** failures)
      : Math.min(MAX_IDLE_MS, FIRST_MS + IDLE_STEP_MS * idlePolls);
  // Many phones must not ask at the same moment.
  return delay * (1 - JITTER / 2 + JITTER * Math.random());
}
