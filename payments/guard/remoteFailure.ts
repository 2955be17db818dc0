/*
 * Sorts whatever a failed service call threw into a small set of reasons. API errors are judged by
 * code first, then errors in general by type, name and message, and what fits nowhere ends as
 * 'service'.
 */
import { InvalidAddressError } from 'viem';
import { WalletCoreApiError } from '@/api/wallet-core/errors';

export type RemoteFailureKind =
  'auth' | 'service-unavailable' | 'timeout' | 'network' | 'invalid-response' | 'service';

const INVALID_RESPONSES: ReadonlySet<string> = new Set([
  'RECOVERY_FUNDING_RESPONSE_INVALID',
  'RECOVERY_GIFT_RESPONSE_INVALID',
]);

const UNAVAILABLE_CODES: ReadonlySet<number | string> = new Set([502, 503, 504]);

/** Why a service's list couldn't be read. */
export function remoteFailure(error: unknown): RemoteFailureKind {
  if (error instanceof WalletCoreApiError) {
    // A 403 counts as auth even where the error itself does not say so.
    if (error.isAuthError || error.code === 403) return 'auth';
    if (UNAVAILABLE_CODES.has(error.code)) return 'service-unavailable';
  }
  if (!(error instanceof Error)) return 'service';
  const { name, message } = error;
  // An aborted request is reported like one that ran out of time. The message must match in full,
  // as the same error type also carries plain connection failures.
  if (name === 'AbortError' || isNetworkError(error, 'Network request timed out')) return 'timeout';
  if (isNetworkError(error, 'Network request failed')) return 'network';
  const isInvalid =
    error instanceof SyntaxError ||
    error instanceof InvalidAddressError ||
    INVALID_RESPONSES.has(message);
  return isInvalid ? 'invalid-response' : 'service';
}

function isNetworkError(error: Error, message: string): boolean {
  return error instanceof TypeError && error.message === message;
}
