/** Tells callers by its name that nobody wants the result any more. */
export function scopeChanged(message: string): Error {
  const error = new Error(message);
  error.name = 'AbortError';
  return error;
}
