import { formatUnits, maxUint256, parseUnits } from 'viem';

/** The most fraction digits that the amount field takes, whatever the token's decimals. */
export const SWAP_INPUT_DECIMALS = 6;

const MAX_LENGTH = 100;

/**
 * Digits and one decimal point. Some keyboards have only the comma for it; beside a point it groups
 * digits. A doubtful text gives the smaller amount: nobody may pay more than was typed.
 */
export function cleanSwapInput(typed: string): string {
  const text = typed.includes('.') ? typed : typed.replace(',', '.');
  const [whole = '', ...fractions] = text.replace(/[^\d.]/g, '').split('.');
  return fractions.length === 0 ? whole : `${whole}.${fractions.join('')}`;
}

/** Cuts what the amount field doesn't take of a fraction. */
export function truncateSwapInput(text: string, decimals = SWAP_INPUT_DECIMALS): string {
  const limit = Math.min(decimals, SWAP_INPUT_DECIMALS);
  const point = text.indexOf('.');
  if (point === -1 || text.length - point - 1 <= limit) return text;
  return text.slice(0, limit === 0 ? point : point + 1 + limit);
}

/** The typed amount in base units; null when it isn't one. */
export function toSwapUnits(text: string, decimals: number | undefined): bigint | null {
  const [, fraction = ''] = text.split('.');
  const isAmount =
    decimals !== undefined &&
    /^(?:\d+\.?\d*|\.\d+)$/.test(text) &&
    text.length <= MAX_LENGTH &&
    fraction.length <= Math.min(decimals, SWAP_INPUT_DECIMALS);
  if (!isAmount) return null;
  const units = parseUnits(`0${text}`.replace(/\.$/, ''), decimals);
  return units > 0n && units <= maxUint256 ? units : null;
}

/** A share of a balance as the amount field takes it; null when nothing is left of it. */
export function swapBalancePreset(
  balance: bigint,
  decimals: number,
  percent: number,
): string | null {
  const step = 10n ** BigInt(Math.max(0, decimals - SWAP_INPUT_DECIMALS));
  const share = (balance * BigInt(percent)) / 100n;
  const value = share - (share % step);
  return value > 0n ? formatUnits(value, decimals) : null;
}
