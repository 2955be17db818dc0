/*
 * Runs `poll` in a loop on a single timer, with a pause that depends on whether there is a call
 * and on how the last poll went. `wake` asks for an earlier run, but `notBefore` holds it back
 * after a success as well as after a failure. Idle in the background, the loop lets its timer go
 * and sleeps until the app returns. Polls never overlap: a wake during one is remembered and
 * served after it.
 */
import { realtimeRetryDelay } from '@/im/transport/realtimeRetry';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

interface CallPollingOptions {
  /** A rejection counts as a failed poll. */
  readonly poll: () => Promise<void>;
  /** Whether there is a call. */
  readonly active: () => boolean;
  readonly report: (error: unknown) => void;
  /** What wakes the loop; gives the function that ends it. */
  readonly subscribe: (wake: () => void) => () => void;
}

const CALL_POLL_ACTIVE_MS = 15_000;
const CALL_POLL_IDLE_MS = 20_000;
/**
 * Counted from the start of a poll: one that began at 0 and took 1 second lets a wake run 4
 * seconds later.
 */
const CALL_POLL_SUCCESS_GAP_MS = 5000;
const CALL_POLL_RETRY_BUDGET = {
  maxAttempts: 3,
  maxElapsedMs: 30_000,
  baseDelayMs: 2000,
  maxDelayMs: 8000,
};
const CALL_POLL_BACKOFF_BASE_MS = 60_000;
const CALL_POLL_BACKOFF_MAX_MS = 300_000;

/** Polls at once, and then for as long as there is a call or the app is in front. Gives what ends it. */
export function startCallPolling(options: CallPollingOptions): () => void {
  const { poll, active, report, subscribe } = options;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;
  let isRunning = false;
  let mustRunAgain = false;
  let isReported = false;
  let attempt = 0;
  let firstFailureAt: number | undefined;
  let backoffLevel = 0;
  let notBefore = 0;

  function schedule(delay: number): void {
    // One timer at most, so the latest request replaces the one before.
    clearTimeout(timer);
    timer = setTimeout(() => void run(), Math.max(delay, notBefore - clock.monotonicNow(), 0));
  }

  function wake(): void {
    if (isRunning) mustRunAgain = true;
    else if (!isStopped) schedule(0);
  }

  async function run(): Promise<void> {
    // Nothing is scheduled here; the app coming to the front wakes the loop again.
    if (!active() && appState.current() !== 'active') return;
    isRunning = true;
    const startedAt = clock.monotonicNow();
    let delay = active() ? CALL_POLL_ACTIVE_MS : CALL_POLL_IDLE_MS;
    try {
      await poll();
      attempt = 0;
      firstFailureAt = undefined;
      backoffLevel = 0;
      isReported = false;
      notBefore = startedAt + CALL_POLL_SUCCESS_GAP_MS;
    } catch (error) {
      // Reported once for a row of failures, and only during a call; a success allows the next
      // report.
      if (!isReported && !isStopped && active()) {
        isReported = true;
        report(error);
      }
      // Keeps the start of the first failure, so that the elapsed time covers the whole row.
      firstFailureAt ??= startedAt;
      delay = delayAfterFailure(clock.monotonicNow() - firstFailureAt);
      // A wake cannot cut the pause after a failure short.
      notBefore = clock.monotonicNow() + delay;
    }
    isRunning = false;
    if (isStopped) return;
    // Even 0 waits for `notBefore`.
    schedule(mustRunAgain ? 0 : delay);
    mustRunAgain = false;
  }

  function delayAfterFailure(elapsed: number): number {
    const retryDelay = realtimeRetryDelay(attempt, elapsed, Math.random, CALL_POLL_RETRY_BUDGET);
    attempt += 1;
    if (retryDelay !== null) return retryDelay;
    // Held at the limit until a poll succeeds, so the row does not begin again with quick retries.
    attempt = CALL_POLL_RETRY_BUDGET.maxAttempts;
    // Without a call the pauses are 60, 120 and 240 seconds, then 300, as the 480 of the next
    // level is capped. During a call it stays at 15.
    const backoff = CALL_POLL_BACKOFF_BASE_MS * 2 ** Math.min(backoffLevel, 3);
    backoffLevel += 1;
    return active() ? CALL_POLL_ACTIVE_MS : Math.min(CALL_POLL_BACKOFF_MAX_MS, backoff);
  }

  const unsubscribes = [
    subscribe(wake),
    appState.subscribe((status) => {
      if (status === 'active') wake();
      else if (!active()) clearTimeout(timer);
    }),
  ];
  void run();
  return () => {
    isStopped = true;
    clearTimeout(timer);
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}
