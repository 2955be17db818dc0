/** Callers know a cancellation by this name. */
const ABORT = 'AbortError';

export function mediaAbortError(): Error {
  const error = new Error('Media operation canceled');
  error.name = ABORT;
  return error;
}

export function isAbortError(error: unknown): boolean {
  return error instanceof Error && error.name === ABORT;
}

export function checkSignal(signal: AbortSignal | undefined): void {
  if (signal?.aborted) throw mediaAbortError();
}

/** Whichever comes first: the promise's end or the signal's. */
export async function waitFor<Value>(
  promise: Promise<Value>,
  signal: AbortSignal | undefined,
): Promise<Value> {
  checkSignal(signal);
  if (!signal) return promise;
  let abandon = () => {};
  const abandoned = new Promise<never>((_, reject) => {
    abandon = () => reject(mediaAbortError());
  });
  signal.addEventListener('abort', abandon);
  try {
    return await Promise.race([promise, abandoned]);
  } finally {
    signal.removeEventListener('abort', abandon);
  }
}
