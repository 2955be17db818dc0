import BigNumber from 'bignumber.js';

/** Of Pi itself and of the assets on its chain: 1 Pi is 10,000,000 stroops. */
export const PI_DECIMALS = 7;

const MAX_AMOUNT = 2n ** 63n - 1n;

/** A typed amount in base units, rounded to the nearest one. */
export function parsePiAmount(uiAmount: string): bigint {
  const units = new BigNumber(uiAmount).shiftedBy(PI_DECIMALS);
  const amount = units.isFinite() ? BigInt(units.toFixed(0, BigNumber.ROUND_HALF_UP)) : 0n;
  if (amount < 1n || amount > MAX_AMOUNT) throw new Error('Invalid transfer amount');
  return amount;
}
