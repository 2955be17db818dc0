import BigNumber from 'bignumber.js';

const MAX_LENGTH = 80;

/** A typed amount in plain notation; null when it is none, or finer than the token. */
export function normalizePlatformUSDTAmount(text: string, decimals: number): string | null {
  const typed = text.trim();
  if (typed.length > MAX_LENGTH || !/^\d+(?:\.\d+)?$/.test(typed)) return null;
  const amount = BigNumber(typed);
  const isPayable = amount.isGreaterThan(0) && (amount.decimalPlaces() ?? 0) <= decimals;
  return isPayable ? amount.toFixed() : null;
}
