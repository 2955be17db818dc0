import { maxUint256 } from 'viem';

const AMOUNT = /^(\d+)(?:\.(\d+))?$/;

/**
 * What a decimal text is in base units, to the digit. Null when it is no amount above zero, or has
 * more decimal places than the token: an order must never be paid with another amount.
 */
export function paymentUnits(amount: string, decimals: number, maxLength: number): bigint | null {
  const [, whole, fraction = ''] = (amount.length <= maxLength && AMOUNT.exec(amount)) || [];
  if (whole === undefined || /[^0]/.test(fraction.slice(decimals))) return null;
  const units = BigInt(whole + fraction.slice(0, decimals).padEnd(decimals, '0'));
  return units > 0n && units <= maxUint256 ? units : null;
}
