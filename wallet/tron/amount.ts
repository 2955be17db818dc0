/** 1 TRX is 1,000,000 sun. */
export const TRX_DECIMALS = 6;

const MAX_DECIMALS = 36;
const UINT256_LIMIT = 1n << 256n;

/** A typed amount in base units; nothing is rounded. */
export function parseTronAmount(text: string, decimals: number): bigint {
  // Signs, exponents, grouping and a bare "." don't match, which leaves whole undefined.
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d+))?$/.exec(text.trim()) ?? [];
  const knownDecimals = Number.isInteger(decimals) && decimals >= 0 && decimals <= MAX_DECIMALS;
  if (whole === undefined || !knownDecimals) throw new Error('TRON_AMOUNT_INVALID');
  // Counts digits, not value: "1.0" with 0 decimals is refused.
  if (fraction.length > decimals) throw new Error('TRON_AMOUNT_PRECISION');
  // "1.5" with 6 decimals becomes "1" + "500000", or 1500000n.
  const amount = BigInt(whole + fraction.padEnd(decimals, '0'));
  assertTokenAmount(amount);
  return amount;
}

export function assertTokenAmount(amount: bigint): void {
  if (amount < 1n || amount >= UINT256_LIMIT) throw new Error('TRON_AMOUNT_INVALID');
}
