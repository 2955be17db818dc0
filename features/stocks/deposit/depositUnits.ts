/*
 * Turns decimal text into a bigint of token units without rounding; malformed, too precise,
 * oversized or unwanted zero amounts all throw the same error.
 */
import { maxUint256 } from 'viem';

const AMOUNT = /^(0|[1-9]\d{0,35})(?:\.(\d{1,36}))?$/;

export function invalidDeposit(): Error {
  return new Error('PELVASTRA_DEPOSIT_INVALID_RESPONSE');
}

/** What a decimal text is in token units, to the digit. */
export function depositUnits(
  amount: string,
  decimals: number,
  { allowsZero = false } = {},
): bigint {
  const [, whole, fraction = ''] = AMOUNT.exec(amount) ?? [];
  if (whole === undefined || fraction.length > decimals) throw invalidDeposit();
  // With 6 decimals, "1.5" becomes "1" + "500000", so 1500000 units.
  const units = BigInt(whole + fraction.padEnd(decimals, '0'));
  if (units > maxUint256 || (units === 0n && !allowsZero)) throw invalidDeposit();
  return units;
}
