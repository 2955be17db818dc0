/**
 * Blank messages and thrown values that aren't an Error give the fallback.
 */
export function nativeImErrorMessage(error: unknown, fallback: string): string {
  return (error instanceof Error && error.message.trim()) || fallback;
}
