import { PartialAllowance } from './PartialAllowance';

const PUBLIC_CODE =
  /^(?:(?:SWAP|RECOVERY|WALLET_OWNERSHIP|SOCIAL_WALLET)_[A-Z_]+|NONCE_ALREADY_CONFIRMED|WRONG_PIN)$/;

/** All that leaves the swap: a code, without the cause, which may tell of keys and nodes. */
export function publicSwapError(failure: unknown): Error {
  if (failure instanceof PartialAllowance) return failure;
  const isPublic = failure instanceof Error && PUBLIC_CODE.test(failure.message);
  return new Error(isPublic ? failure.message : 'SWAP_NETWORK_CHECK_FAILED');
}
