/*
 * Turns amounts into display text for asset lists, transaction rows, transaction details, the hero
 * amount and the send form. The transaction formatters turn the input into a plain decimal and
 * then cut or round its digits as text, while the asset list goes through a double. Where that
 * reading fails, they hand the text back as it came.
 */
import { formatNumber, type NumberInput } from './numbers';
import { splitPlainDecimal, toPlainDecimalString } from './plainDecimal';

export const TX_HERO_AMOUNT_MAX_DECIMALS = 9;

const LIST_SMALL_AMOUNT_DIGITS = 6;
const LIST_FRACTION_DIGITS = 3;

export function formatAssetListBalance(value: NumberInput): string {
  if (value === null || value === undefined || value === '') return '';
  const number = Number(value);
  if (!Number.isFinite(number)) return String(value);
  const magnitude = Math.abs(number);
  if (magnitude === 0) return '0';
  // Smaller balances keep more decimals: 1234.567 gives "1,234.57", 1.23456 gives "1.2346" and
  // 0.1234567 gives "0.123457".
  return formatNumber(number, magnitude >= 1000 ? 2 : magnitude >= 1 ? 4 : 6);
}

export function formatTxListAmount(value: NumberInput): string {
  const text = toText(value);
  const plain = toPlainDecimalString(text);
  if (plain === undefined) return text;
  const { sign, integer, fraction } = splitPlainDecimal(plain);
  if (!/^0*$/.test(integer)) {
    return plain.includes('.') ? sign + groupRounded(integer, fraction) : sign + integer;
  }
  const digits = fraction.replace(/0+$/, '');
  // A zero loses its sign and its decimals: "-0.000" gives "0".
  if (digits === '') return '0';
  // "0.1200" gives "0.12", while "0.000001234" is cut to "0.000001...".
  if (digits.length <= LIST_SMALL_AMOUNT_DIGITS) return `${sign}0.${digits}`;
  return `${sign}0.${fraction.slice(0, LIST_SMALL_AMOUNT_DIGITS)}...`;
}

/** The exact amount: no grouping, no rounding, no cut. */
export function formatTxDetailAmount(value: NumberInput): string {
  const text = toText(value);
  const plain = toPlainDecimalString(text);
  if (plain === undefined) return text;
  const { sign, integer, fraction } = splitPlainDecimal(plain);
  const digits = fraction.replace(/0+$/, '');
  const magnitude = digits === '' ? integer : `${integer}.${digits}`;
  return magnitude === '0' ? '0' : sign + magnitude;
}

/** The large amount above a transaction: cut, never rounded up to more than was sent. */
export function truncateTxHeroAmount(
  amount: string,
  maxDecimals = TX_HERO_AMOUNT_MAX_DECIMALS,
): string {
  const text = amount.trim();
  const [integer = '', fraction = ''] = text.split('.');
  if (fraction.length <= maxDecimals) return text;
  // Dots tell that value was lost, so zeros are cut without them: with 9 decimals "0.1234567891"
  // gives "0.123456789..." and "1.2000000000" gives "1.200000000".
  const isCutShort = /[1-9]/.test(fraction.slice(maxDecimals));
  return `${integer}.${fraction.slice(0, maxDecimals)}${isCutShort ? '...' : ''}`;
}

export function formatSendAvailableBalance(
  value: NumberInput,
  decimals = TX_HERO_AMOUNT_MAX_DECIMALS,
): string {
  // A missing or empty balance counts as zero here.
  const exact = formatTxDetailAmount(value) || '0';
  const [integer = '', fraction = ''] = exact.split('.');
  if (fraction.length <= decimals) return exact;
  const kept = fraction.slice(0, decimals);
  // This must come before the next line, where repeat would throw on a negative count.
  if (decimals <= 0) return integer;
  // A balance too small to show is not passed off as zero: 0.0000000001 gives "<0.000000001".
  if (integer === '0' && /^0*$/.test(kept)) return `<0.${'0'.repeat(decimals - 1)}1`;
  return `${integer}.${kept}`;
}

function toText(value: NumberInput): string {
  return value === null || value === undefined ? '' : String(value).trim();
}

/** Works on the digits: a double would change amounts of more than 15 digits. */
function groupRounded(integer: string, fraction: string): string {
  const kept = fraction.slice(0, LIST_FRACTION_DIGITS).padEnd(LIST_FRACTION_DIGITS, '0');
  const isRoundedUp = (fraction[LIST_FRACTION_DIGITS] ?? '0') >= '5';
  // Adding to the joined digits lets a carry reach the integer: "999.9996" becomes 999999 + 1 =
  // 1000000, which is split into "1,000" and no decimals. The caller passes a non-zero integer, so
  // at least one digit is left before the last three.
  const scaled = (BigInt(integer + kept) + (isRoundedUp ? 1n : 0n)).toString();
  const whole = scaled.slice(0, -LIST_FRACTION_DIGITS).replace(/\B(?=(\d{3})+$)/g, ',');
  const rest = scaled.slice(-LIST_FRACTION_DIGITS).replace(/0+$/, '');
  return rest === '' ? whole : `${whole}.${rest}`;
}
