import BigNumber from 'bignumber.js';

/** The value of the typed amount; null for a token without a price. */
export function formatAmountUsdApprox(usd: BigNumber | null): string | null {
  if (!usd) return null;
  if (usd.gt(0) && usd.lt(0.01)) return '<0.01 USD';
  return `≈ ${usd.toFormat(2, BigNumber.ROUND_HALF_UP)} USD`;
}

/** The exact amount without its sign: "1.50" gives "1.5". */
export function formatTransferConfirmationAmount(amount: string): string {
  const value = new BigNumber(amount.trim() || '0');
  return value.isFinite() ? value.abs().toFixed() : '0';
}

/** "0.000021 ETH" in its two parts, which are drawn apart. */
export function splitTokenSendFeeCostStr(cost: string | undefined) {
  const text = cost?.trim() || '-';
  const blank = text.lastIndexOf(' ');
  if (blank === -1) return { amount: text, symbol: null };
  return { amount: text.slice(0, blank), symbol: text.slice(blank + 1) };
}
