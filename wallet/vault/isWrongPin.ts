/** Whether opening a wallet failed for its passcode, and not for another reason. */
export function isWrongPin(error: unknown): boolean {
  return error instanceof Error && error.message === 'WRONG_PIN';
}
