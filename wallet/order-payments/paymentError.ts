type PaymentFailure =
  | 'SCOPE_INVALID'
  | 'CHAIN_UNSUPPORTED'
  | 'CHAIN_MISMATCH'
  | 'FEE_INVALID'
  | 'WALLET_CANNOT_SIGN'
  | 'INVALID_CREDENTIAL'
  | 'AUTH_CANCELLED'
  | 'SIGNER_MISMATCH'
  | 'STORAGE_INVALID'
  | 'PERSIST_FAILED'
  | 'BROADCAST_UNKNOWN';

/**
 * The kinds of payment share their machinery, but each has codes of its own: its `family`, such as
 * "BOX_PAYMENT", and the failure.
 */
export function paymentError(family: string, failure: PaymentFailure, cause?: unknown): Error {
  return new Error(`${family}_${failure}`, { cause });
}
