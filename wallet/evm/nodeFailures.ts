import { BaseError, HttpRequestError, TimeoutError } from 'viem';

/** Whether the node gave no usable answer at all, as opposed to a refusal. */
export function isNodeUnreachable(error: unknown): boolean {
  if (!(error instanceof BaseError)) return false;
  return Boolean(error.walk((e) => e instanceof HttpRequestError || e instanceof TimeoutError));
}
