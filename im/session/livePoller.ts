import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { imRequestRetryAfter } from '../requests/requestRecovery';

export interface LivePollingTask {
  /** A room, a group or a fixed name. */
  readonly roomId: string;
  /** Null polls only at the start, when asked, and after failures that `retryOnFailure` names. */
  readonly intervalMs: number | null;
  /** Names the failures in reports. */
  readonly operation: string;
  /** Reports a failure by throwing, and drops its result once `isValid` says no. */
  readonly load: (isValid: () => boolean, forced: boolean) => Promise<void>;
  readonly retryOnFailure?: (error: unknown) => boolean;
}

export interface LivePoller {
  /** Runs at once, unless a run is under way or the server asked for a wait. */
  run(): Promise<void>;
  /** What a run under way brings counts no more; another one follows it. */
  refresh(): Promise<void>;
  /** For a change of the interval. */
  schedule(): void;
  stop(): void;
}

const MAX_WAIT_MS = 30_000;
const FIRST_RETRY_MS = 2000;
const MAX_FAILURES = 4;

/** Polls from `run` to `stop`, more slowly after failures. `read` gives the task as it is now. */
export function createLivePoller(read: () => LivePollingTask): LivePoller {
  let isAlive = true;
  let refreshes = 0;
  let failures = 0;
  let mayRetry = false;
  let notBefore = 0;
  let isRefreshPending = false;
  let running: Promise<void> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const mustWait = () => notBefore > clock.now();

  function schedule(): void {
    clearTimeout(timer);
    const { intervalMs } = read();
    if (!isAlive || running || (intervalMs === null && !mayRetry)) return;
    const period =
      intervalMs === null
        ? FIRST_RETRY_MS * 2 ** Math.max(0, failures - 1)
        : intervalMs * 2 ** failures;
    const wait = Math.max(Math.min(period, MAX_WAIT_MS), notBefore - clock.now());
    timer = setTimeout(() => void run(), wait);
  }

  async function run(): Promise<void> {
    if (!isAlive) return;
    if (running) return running;
    if (mustWait()) return schedule();
    clearTimeout(timer);
    running = passes();
    await running;
  }

  async function passes(): Promise<void> {
    do await pass();
    while (isRefreshPending && isAlive && !mustWait());
    running = undefined;
    schedule();
  }

  async function pass(): Promise<void> {
    const forced = isRefreshPending;
    isRefreshPending = false;
    const refresh = refreshes;
    const isValid = () => isAlive && refresh === refreshes;
    const { load, operation, roomId } = read();
    try {
      await load(isValid, forced);
      if (!isValid()) return;
      failures = 0;
      mayRetry = false;
      notBefore = 0;
    } catch (error) {
      if (!isValid()) return;
      if (failures === 0) captureError(error, { operation, roomId });
      failures = Math.min(failures + 1, MAX_FAILURES);
      mayRetry = read().retryOnFailure?.(error) === true;
      notBefore = clock.now() + imRequestRetryAfter(error);
    }
  }

  return {
    run,
    refresh: () => {
      refreshes += 1;
      isRefreshPending = true;
      return run();
    },
    schedule,
    stop: () => {
      isAlive = false;
      clearTimeout(timer);
    },
  };
}
