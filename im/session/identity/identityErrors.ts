export function staleIdentity(): Error {
  return new Error('NATIVE_IM_IDENTITY_STALE');
}

export function identityMismatch(): Error {
  return new Error('NATIVE_IM_IDENTITY_RESULT_MISMATCH');
}

/** The user did not unlock the key by biometrics; a PIN may do. */
export function isBiometricRefusal(error: unknown): boolean {
  return hasMessage(error, 'NATIVE_IM_AUTH_CANCELLED', 'NATIVE_IM_BIOMETRIC_UNAVAILABLE');
}

export function hasMessage(error: unknown, ...messages: readonly string[]): boolean {
  return error instanceof Error && messages.includes(error.message);
}
