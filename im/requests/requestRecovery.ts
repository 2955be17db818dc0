import { AppBusinessError, HttpStatusError } from '@/api/http/errors';
import { clock } from '@/platform/clock/clock';

const DEFAULT_WAIT_MS = 30_000;
const DEFAULT_LIMIT_MS = 15_000;
const MAX_COOL_DOWNS = 32;

/** Holds back calls that the server has asked to wait with. */
export class ImRequestRecovery {
  private readonly coolDowns = new Map<string, { until: number; error: unknown }>();

  /** Throws the failure that asked for the wait while that lasts. */
  requireAvailable(key: string): void {
    const coolDown = this.coolDowns.get(key);
    if (!coolDown) return;
    if (coolDown.until > clock.now()) throw coolDown.error;
    this.coolDowns.delete(key);
  }

  rejected(key: string, error: unknown): void {
    const wait = imRequestRetryAfter(error);
    if (wait === 0) return;
    this.coolDowns.set(key, { until: clock.now() + wait, error });
    const [earliest] = this.coolDowns.keys();
    if (this.coolDowns.size > MAX_COOL_DOWNS && earliest !== undefined) {
      this.coolDowns.delete(earliest);
    }
  }
}

/** The HTTP status of a failed call; undefined when the server didn't answer. */
export function imRequestFailureStatus(failure: unknown): number | undefined {
  if (failure instanceof AppBusinessError) return failure.httpContext.httpStatus ?? failure.code;
  return failure instanceof HttpStatusError ? failure.status : undefined;
}

/** How many milliseconds to wait after a failed call; 0 unless the server asked for a wait. */
export function imRequestRetryAfter(failure: unknown): number {
  if (imRequestFailureStatus(failure) !== 429) return 0;
  const { httpContext } = failure as AppBusinessError | HttpStatusError;
  return httpContext.retryAfterMs ?? DEFAULT_WAIT_MS;
}

export class ImRequestTimeoutError extends Error {
  override readonly name = 'ImRequestTimeoutError';

  constructor() {
    super('IM_REQUEST_TIMEOUT');
  }
}

/** Runs work that ends with the caller's signal, and fails when it takes too long. */
export async function withImRequestTimeout<T>(
  limitMs: number | undefined,
  signal: AbortSignal | undefined,
  run: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const limit = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new ImRequestTimeoutError());
      limit.abort();
    }, limitMs ?? DEFAULT_LIMIT_MS);
  });
  try {
    const signals = signal ? [limit.signal, signal] : [limit.signal];
    return await Promise.race([run(AbortSignal.any(signals)), timeout]);
  } finally {
    clearTimeout(timer);
    // On phones a joined signal stays tied to its sources until one ends; a session's outlives many calls.
    limit.abort();
  }
}
