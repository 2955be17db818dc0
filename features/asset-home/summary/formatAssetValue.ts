import BigNumber from 'bignumber.js';

/** "1,234.50", whatever the language: the amount stands behind a currency symbol of its own. */
export function formatAssetValue(value: string | number): string {
  return new BigNumber(value).toFormat(2, BigNumber.ROUND_HALF_UP);
}
