/** A whole number as pages write them: "0x1f", "31" or 31. Anything else counts as not given. */
export function parseDappRpcQuantity(value: unknown): bigint | undefined {
  if (typeof value === 'bigint') return value >= 0n ? value : undefined;
  if (typeof value === 'number') {
    return Number.isSafeInteger(value) && value >= 0 ? BigInt(value) : undefined;
  }
  if (typeof value !== 'string' || !/^(0x[0-9a-f]+|\d+)$/i.test(value)) return undefined;
  return BigInt(value.toLowerCase());
}
