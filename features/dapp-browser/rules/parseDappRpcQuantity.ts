/** Nothing on a chain has more than 256 bits. */
const QUANTITY = /^(0x[0-9a-f]{1,64}|\d{1,78})$/i;

/** A whole number as pages write them: "0x1f", "31" or 31. Anything else counts as not given. */
export function parseDappRpcQuantity(value: unknown): bigint | undefined {
  if (typeof value === 'bigint') return value >= 0n ? value : undefined;
  if (typeof value === 'number') {
    return Number.isSafeInteger(value) && value >= 0 ? BigInt(value) : undefined;
  }
  if (typeof value !== 'string' || !QUANTITY.test(value)) return undefined;
  return BigInt(value.toLowerCase());
}
