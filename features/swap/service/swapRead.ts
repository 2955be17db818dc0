/*
 * Runs a request and, after a failure that may pass, waits and runs it one more time; a second
 * failure goes to the caller as it is. There is no second try when the first took more than six
 * seconds, the signal is aborted or `requireCurrent` throws.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { SwapRequestOptions } from './swapRecords';

const RETRY_DEADLINE_MS = 6000;
const RATE_LIMIT_DELAY_MS = 1200;
const RETRY_DELAY_MS = 650;
const TRANSIENT_STATUSES: readonly unknown[] = [502, 503, 504];

/** Asks once more after a failure that may pass by itself. Only for requests that change nothing. */
export async function swapRead<Result>(
  { requireCurrent, signal }: SwapRequestOptions,
  request: () => Promise<Result>,
): Promise<Result> {
  const startedAt = clock.monotonicNow();
  try {
    return await request();
  } catch (error) {
    const isLate = clock.monotonicNow() - startedAt > RETRY_DEADLINE_MS;
    if (isLate || signal?.aborted || !(error instanceof Error) || !isTransient(error)) throw error;
    await delay(error.message === 'SWAP_RATE_LIMITED' ? RATE_LIMIT_DELAY_MS : RETRY_DELAY_MS);
    // The scope or the signal may have changed during the wait, so both are looked at again before
    // anything is sent.
    requireCurrent?.();
    if (signal?.aborted) throw error;
  }
  return request();
}

function isTransient(error: Error): boolean {
  if (['SWAP_RATE_LIMITED', 'SWAP_UPSTREAM_UNAVAILABLE'].includes(error.message)) return true;
  if (error instanceof TypeError)
    return /network request failed|failed to fetch/i.test(error.message);
  // `Number` lets a code held as text, such as "503", match too.
  return isRecord(error) && TRANSIENT_STATUSES.includes(Number(error.code));
}
