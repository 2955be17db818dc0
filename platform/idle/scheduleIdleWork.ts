const FALLBACK_DELAY_MS = 150;

/** Lets what is being drawn go first. Gives the function that cancels the work. */
export function scheduleIdleWork(work: () => void, timeout?: number): () => void {
  if (typeof requestIdleCallback !== 'function' || typeof cancelIdleCallback !== 'function') {
    const timer = setTimeout(work, FALLBACK_DELAY_MS);
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => work(), timeout === undefined ? {} : { timeout });
  return () => cancelIdleCallback(request);
}
