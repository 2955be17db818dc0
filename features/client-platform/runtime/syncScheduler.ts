const DEBOUNCE_MS = 250;
const FIRST_RETRY_MS = 2000;
const LONGEST_RETRY_MS = 60_000;
const MAX_RETRIES = 5;

interface SyncRun {
  /** True until a run has succeeded. */
  coldStart: boolean;
  /** Whether somebody asked to be taken to the notification that waits. */
  navigate: boolean;
}

/** Folds bursts of requests into one run at a time, and repeats a run that failed. */
export function createClientRuntimeSyncScheduler(
  run: (request: SyncRun) => Promise<void>,
  onError: (error: unknown, coldStart: boolean) => void,
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isColdStart = true;
  let isNavigateDue = false;
  let isRunning = false;
  let isRerunDue = false;
  let isCancelled = false;
  let failures = 0;

  function schedule(navigate = false, delay = DEBOUNCE_MS): void {
    if (isCancelled) return;
    isNavigateDue ||= navigate;
    if (isRunning) {
      isRerunDue = true;
      return;
    }
    clearTimeout(timer);
    timer = setTimeout(start, delay);
  }

  async function start(): Promise<void> {
    const request = { coldStart: isColdStart, navigate: isNavigateDue };
    isRunning = true;
    isNavigateDue = false;
    try {
      await run(request);
      isColdStart = false;
      failures = 0;
    } catch (error) {
      onError(error, request.coldStart);
      isNavigateDue ||= request.navigate;
      failures += 1;
      isRerunDue ||= failures <= MAX_RETRIES;
    }
    isRunning = false;
    if (!isRerunDue || isCancelled) return;
    isRerunDue = false;
    schedule(false, failures === 0 ? DEBOUNCE_MS : retryDelay(failures));
  }

  function cancel(): void {
    isCancelled = true;
    clearTimeout(timer);
  }

  return { schedule, cancel };
}

const retryDelay = (failures: number) =>
  Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * 2 ** (failures - 1));
