/** The user did not unlock the key by biometrics; a PIN may do. */
export function isBiometricRefusal(error: unknown): boolean {
  return hasMessage(error, [
    'WALLET_OWNERSHIP_AUTH_CANCELLED',
    'WALLET_OWNERSHIP_BIOMETRIC_UNAVAILABLE',
  ]);
}

/** The typed PIN or password is wrong. */
export function isWrongCredential(error: unknown): boolean {
  return hasMessage(error, ['WRONG_PIN', 'WALLET_OWNERSHIP_INVALID_CREDENTIAL']);
}

function hasMessage(error: unknown, messages: readonly string[]): boolean {
  return error instanceof Error && messages.includes(error.message);
}
