import { BaseError, HttpRequestError, TimeoutError } from 'viem';

const CONNECTION_TROUBLE =
  /network request failed|fetch failed|failed to fetch|timeout|timed out|aborted|ECONNRESET|ENOTFOUND|ETIMEDOUT/i;

/** Whether the node gave no usable answer at all, as opposed to a refusal. */
export function isNodeUnreachable(error: unknown): boolean {
  if (!(error instanceof BaseError)) return false;
  return Boolean(error.walk((e) => e instanceof HttpRequestError || e instanceof TimeoutError));
}

/** Judges by the text, so that it knows the failures of every chain's client. */
export function isLikelyEvmTransportConnectivityError(error: unknown): boolean {
  return CONNECTION_TROUBLE.test(error instanceof Error ? error.message : String(error));
}
