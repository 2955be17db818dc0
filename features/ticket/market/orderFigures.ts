import BigNumber from 'bignumber.js';

const DECIMAL = /^\d{1,28}(?:\.(\d{1,18}))?$/;

export const PRICE_DECIMALS = 2;

/** Null for anything but plain decimal text with at most so many decimals. */
export function readDecimal(value: unknown, decimals: number): BigNumber | null {
  const match = typeof value === 'string' ? DECIMAL.exec(value) : null;
  return match && (match[1]?.length ?? 0) <= decimals ? BigNumber(match[0]) : null;
}

export function readWholeNumber(value: unknown): BigNumber | null {
  return readDecimal(value, 0);
}

export function readPrice(value: unknown): BigNumber | null {
  const price = readDecimal(value, PRICE_DECIMALS);
  return price?.isZero() ? null : price;
}
