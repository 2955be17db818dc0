/** What a transaction is sent with: the estimate raised by a fraction, never rounded down. */
export function gasLimitWithHeadroom(estimate: bigint, numerator = 12, denominator = 10): bigint {
  const divisor = BigInt(denominator);
  return (estimate * BigInt(numerator) + divisor - 1n) / divisor;
}
