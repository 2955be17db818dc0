/** Tells callers by its name that nobody wants the result any more. */
export function scopeChanged(message: string): Error {
  const error = new Error(message);
  error.name = 'AbortError';
  return error;
}

/** Whether it is such an error, or that of a request that was given up. */
export function isScopeChange(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}
