/** What the answers of history services are checked for, field by field. */

export function isHexAddress(value: unknown): value is string {
  return typeof value === 'string' && /^0x[0-9a-f]{40}$/i.test(value);
}

export function isTransactionHash(value: unknown): value is string {
  return typeof value === 'string' && /^0x[0-9a-f]{64}$/i.test(value);
}

export function isDateText(value: unknown): value is string {
  // Accepts whatever Date.parse can read, not just ISO texts.
  return typeof value === 'string' && !Number.isNaN(Date.parse(value));
}

export function isDigits(value: unknown): value is string {
  // At least one digit is needed: BigInt would turn an empty text into 0.
  return typeof value === 'string' && /^\d+$/.test(value);
}

export function isHexNumber(value: unknown): value is string {
  // A bare '0x' is refused, because BigInt would throw on it.
  return typeof value === 'string' && /^0x[0-9a-f]+$/i.test(value);
}
