const CODES: readonly string[] = [
  'WALLET_OWNERSHIP_AUTH_CANCELLED',
  'SOCIAL_WALLET_AUTH_CANCELLED',
  'SWAP_EARLIER_FOUND',
];

/** The user has ended it, or sees the earlier transaction that was found in its place. */
export function isToldOtherwise(error: unknown): boolean {
  return error instanceof Error && CODES.includes(error.message);
}
