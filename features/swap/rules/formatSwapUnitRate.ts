import { formatSwapAmount, getDecimalSeparator } from './formatSwapAmount';

/** Below one part in ten million a rate is written with an exponent. */
const TINY_RATE = 10n ** 7n;
const LEAST_SCALE = 12;
const SIGNIFICANT_DIGITS = 4;

/** How many quote tokens one base token is worth; null without both amounts. */
export function formatSwapUnitRate(
  baseUnits: bigint,
  baseDecimals: number,
  quoteUnits: bigint,
  quoteDecimals: number,
  locale?: string,
): string | null {
  if (baseUnits <= 0n || quoteUnits <= 0n) return null;
  const numerator = quoteUnits * 10n ** BigInt(baseDecimals);
  const denominator = baseUnits * 10n ** BigInt(quoteDecimals);
  const missingDigits = countDigits(denominator) - countDigits(numerator);
  const scale = Math.max(LEAST_SCALE, missingDigits + 6);
  const scaled = (numerator * 10n ** BigInt(scale)) / denominator;
  return numerator * TINY_RATE < denominator
    ? formatScientific(scaled, scale, locale)
    : formatSwapAmount(scaled, scale, locale);
}

/** Put together by hand: not every phone's number formats know the scientific notation. */
function formatScientific(units: bigint, decimals: number, locale?: string): string {
  const excess = 10n ** BigInt(Math.max(0, countDigits(units) - SIGNIFICANT_DIGITS));
  const rounded = (units + excess / 2n) / excess;
  // Rounding may have added a digit: 9.9996 becomes 1e+1.
  const exponent = countDigits(rounded * excess) - 1 - decimals;
  const [first = '', ...rest] = rounded.toString().replace(/0+$/, '');
  const fraction = rest.length > 0 ? getDecimalSeparator(locale) + rest.join('') : '';
  return `${first}${fraction}e${exponent}`;
}

function countDigits(value: bigint): number {
  return value.toString().length;
}
