/*
 * Sorts errors from card requests into final refusals, conflicts with an existing order, and
 * everything else. A verdict needs both a known numeric code on a WalletCoreApiError and a known
 * reason from ucardFailureReason. Errors that fit neither give false or null, so a caller can't
 * take a lost connection for a refusal.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { ucardFailureReason } from '../records/failures';
import { id } from '../records/values';

/**
 * The element type admits null so that a null reason can be looked up directly; null is no member
 * and gives false.
 */
const CREATE_REFUSALS: ReadonlySet<string | null> = new Set([
  'UCARD_NOT_OPEN',
  'UCARD_FREE_PENDING_REVIEW',
  'UCARD_FREE_PATH_REQUIRED',
  'UCARD_FREE_INELIGIBLE',
  'UCARD_REFERRAL_INVALID',
  'UCARD_SELF_REFERRAL',
  'UCARD_CARD_INVALID',
  'UCARD_CARD_FINISH_INVALID',
  'UCARD_CUSTOM_UNAVAILABLE',
  'UCARD_CUSTOM_INVALID',
  'UCARD_CUSTOM_REJECTED',
  'UCARD_CUSTOM_SOLD_OUT',
  'UCARD_LAUNCH_SOLD_OUT',
  'UCARD_OWNER_CARD_LIMIT',
  'UCARD_DEVICE_WALLET_LIMIT',
  'UCARD_IDENTITY_REQUIRED',
  'UCARD_AGREEMENT_CHANGED',
  'UCARD_CHAIN_UNAVAILABLE',
  'UCARD_PAYMENT_OPTION_UNAVAILABLE',
  'UCARD_PAYMENT_OPTION_CONFLICT',
]);

const NETWORK_CHANGE_REFUSALS: ReadonlySet<string | null> = new Set([
  'UCARD_NETWORK_LOCKED',
  'UCARD_NETWORK_UNCHANGED',
  'UCARD_CHAIN_UNAVAILABLE',
  'UCARD_PAYMENT_OPTION_UNAVAILABLE',
  'UCARD_PAYMENT_OPTION_CONFLICT',
  'UCARD_AGREEMENT_CHANGED',
  'UCARD_NOT_OPEN',
  'UCARD_OWNER_CHANGED',
]);

export interface UCardCreateConflict {
  reason: 'UCARD_CUSTOM_PENDING' | 'UCARD_PHYSICAL_LIMIT';
  /** The holder's order that stands in the way. */
  orderNo: string;
}

/** The service has made nothing of the request, and never will. */
export function isUCardCreateRejected(error: unknown): boolean {
  // Both halves must hold: UCARD_NOT_OPEN with code 409 is a refusal, but the same reason with
  // code 500 is not.
  return hasCode(error, [400, 409, 40005]) && CREATE_REFUSALS.has(ucardFailureReason(error));
}

export function isUCardNetworkChangeRejected(error: unknown): boolean {
  return (
    hasCode(error, [400, 409, 40005]) && NETWORK_CHANGE_REFUSALS.has(ucardFailureReason(error))
  );
}

export function ucardCreateConflict(error: unknown): UCardCreateConflict | null {
  const reason = ucardFailureReason(error);
  const isConflict = reason === 'UCARD_CUSTOM_PENDING' || reason === 'UCARD_PHYSICAL_LIMIT';
  // Code 400 doesn't count as a conflict here, unlike in the two checks above. Past this line
  // hasCode has narrowed the error, which is what makes error.data readable.
  if (!isConflict || !hasCode(error, [409, 40005])) return null;
  return { reason, orderNo: id((error.data as { orderNo?: unknown }).orderNo) };
}

function hasCode(error: unknown, codes: readonly number[]): error is WalletCoreApiError {
  return error instanceof WalletCoreApiError && codes.some((code) => code === error.code);
}
