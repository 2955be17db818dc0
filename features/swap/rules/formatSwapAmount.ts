/*
 * Turns whole base units into readable text by cutting a string of digits, so the fraction never
 * passes through a floating-point number. More than 12 whole digits, or a first non-zero decimal
 * at place 9 or later, give an exponent; other amounts get grouped digits and a limited number of
 * decimals.
 */
import { getNumberFormat } from '@/ui/format/numberFormat';

const MAX_WHOLE_DIGITS = 12;
const FIRST_TINY_PLACE = 9;

/** Whole base units as a text to read: digits are cut, never rounded up to more than there is. */
export function formatSwapAmount(units: bigint, decimals: number, locale?: string): string {
  const digits = units.toString().padStart(decimals + 1, '0');
  const whole = digits.slice(0, digits.length - decimals);
  const fraction = digits.slice(digits.length - decimals).replace(/0+$/, '');
  const separator = getDecimalSeparator(locale);

  if (whole.length > MAX_WHOLE_DIGITS) {
    return `${leadingDigits(whole, separator)}e+${whole.length - 1}`;
  }
  // Counted from 1; 0 when the fraction is empty, since search then gives -1.
  const firstPlace = fraction.search(/[1-9]/) + 1;
  if (whole === '0' && firstPlace >= FIRST_TINY_PLACE) {
    return `${leadingDigits(fraction.slice(firstPlace - 1), separator)}e-${firstPlace}`;
  }
  const kept = fraction.slice(0, countShownPlaces(whole, firstPlace)).replace(/0+$/, '');
  // Number is exact here, as at most 12 digits are left.
  const grouped = getNumberFormat(locale, { maximumFractionDigits: 0 }).format(Number(whole));
  return kept === '' ? grouped : grouped + separator + kept;
}

function countShownPlaces(whole: string, firstPlace: number): number {
  // 0.0123456789 starts at place 2 and keeps 4 places; 0.000012345678 starts at 5 and keeps 7.
  if (whole === '0' && firstPlace > 0) return Math.min(Math.max(firstPlace + 2, 4), 8);
  return whole.length > 4 ? 4 : 6;
}

function leadingDigits(digits: string, separator: string): string {
  const rest = digits.slice(1, 4).replace(/0+$/, '');
  return rest === '' ? digits.charAt(0) : digits.charAt(0) + separator + rest;
}

/** What stands in one tenth between the digits. */
export function getDecimalSeparator(locale?: string): string {
  const oneTenth = getNumberFormat(locale, { minimumFractionDigits: 1 }).format(0.1);
  return oneTenth.length > 2 ? oneTenth.slice(1, -1) : '.';
}
