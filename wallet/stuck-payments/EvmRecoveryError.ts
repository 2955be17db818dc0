/** The one error that leaves the recovery journal; what led to it is its cause. */
export class EvmRecoveryError extends Error {
  override readonly name = 'EvmRecoveryError';

  constructor(
    readonly code: string,
    cause?: unknown,
  ) {
    super(code, { cause });
  }
}

/** Lets the codes of the recovery through; anything else is "RECOVERY_OPERATION_FAILED". */
export function publicFailure(error: unknown): EvmRecoveryError {
  const code = error instanceof Error ? error.message : '';
  const isPublic = /^RECOVERY_[A-Z_]+$/.test(code) || code === 'NONCE_ALREADY_CONFIRMED';
  return new EvmRecoveryError(isPublic ? code : 'RECOVERY_OPERATION_FAILED', error);
}
