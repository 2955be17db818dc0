import { AppBusinessError, HttpStatusError } from '@/api/http/errors';

const REQUEST_TIMEOUT = 408;

/** Whether a change that failed was surely not carried out: the service itself refused it. */
export function isDefiniteRefusal(error: unknown): boolean {
  if (error instanceof HttpStatusError) return isRefusal(error.status);
  return error instanceof AppBusinessError && isRefusal(error.code);
}

/** The service's own codes begin with the digits of the HTTP status, which stands in where it gives none. */
function isRefusal(code: number): boolean {
  const isOwn = code >= 40_000 && code < 50_000;
  return isOwn || (code >= 400 && code < 500 && code !== REQUEST_TIMEOUT);
}
