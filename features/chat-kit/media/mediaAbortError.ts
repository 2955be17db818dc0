/*
 * Lets media work stop at an AbortSignal: checkSignal throws between two steps, and waitFor gives
 * up in the middle of one, both with the same abort error.
 */
import { abortError } from '@/im/requests/abortError';

export function mediaAbortError(): Error {
  return abortError('Media operation canceled');
}

export function checkSignal(signal: AbortSignal | undefined): void {
  if (signal?.aborted) throw mediaAbortError();
}

/** Whichever comes first: the promise's end or the signal's. */
export async function waitFor<Value>(
  promise: Promise<Value>,
  signal: AbortSignal | undefined,
): Promise<Value> {
  // A signal that has already aborted fires no further event, so the listener below would wait for
  // nothing.
  checkSignal(signal);
  if (!signal) return promise;
  let abandon = () => {};
  const abandoned = new Promise<never>((_, reject) => {
    abandon = () => reject(mediaAbortError());
  });
  signal.addEventListener('abort', abandon);
  try {
    // Only the waiting ends at an abort; the promise's own work runs on.
    return await Promise.race([promise, abandoned]);
  } finally {
    // Otherwise a signal that outlives many waits would gather a listener from each.
    signal.removeEventListener('abort', abandon);
  }
}
