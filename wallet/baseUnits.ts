import BigNumber from 'bignumber.js';

/** A decimal text in base units. Digits beyond the decimals are cut: no one pays more than typed. */
export function toBaseUnits(uiAmount: string, decimals: number): bigint {
  const units = new BigNumber(uiAmount).shiftedBy(decimals);
  if (!units.isFinite() || units.isNegative()) throw new Error('AMOUNT_INVALID');
  return BigInt(units.toFixed(0, BigNumber.ROUND_DOWN));
}
