import type { TokenBalance } from '@/wallet/balances/tokenBalance';
import { toBaseUnits } from '@/wallet/baseUnits';
import type { TokenRow } from '@/wallet/db/schema';

/** An amount never carries more fraction digits than this, whatever the token's decimals. */
export const SEND_AMOUNT_MAX_DECIMALS = 9;

export function getSendAmountDecimals(token: Pick<TokenRow, 'decimals'> | null | undefined) {
  return Math.min(token?.decimals ?? SEND_AMOUNT_MAX_DECIMALS, SEND_AMOUNT_MAX_DECIMALS);
}

/**
 * What stays of a typed or pasted amount: digits and the first full stop. A comma is dropped, never
 * read as a decimal separator. A full stop at the end stays while the user is still typing.
 */
export function sanitizeSendAmountInput(text: string, maxDecimals: number): string {
  const typed = text.replace(/[^0-9.]/g, '');
  const [integer = '', ...fractions] = typed.split('.');
  if (fractions.length === 0) return integer;
  const whole = integer || '0';
  const fraction = fractions.join('').slice(0, maxDecimals);
  if (fraction) return `${whole}.${fraction}`;
  const isStillTyping = fractions.length === 1 && text.trim().endsWith('.');
  return isStillTyping ? `${whole}.` : whole;
}

/** Cuts, never rounds: the result is no more than the amount. */
export function clampUiAmountDecimals(uiAmount: string, maxDecimals: number): string {
  const amount = uiAmount.trim();
  const point = amount.indexOf('.');
  if (point === -1) return amount;
  const fraction = amount.slice(point + 1, point + 1 + maxDecimals).replace(/0+$/, '');
  const whole = amount.slice(0, point) || '0';
  return fraction ? `${whole}.${fraction}` : whole;
}

/** The stored balance in the shape of a fresh one; nothing when there is none to read. */
export function balanceFromCachedUiAmount(
  cached: string | null | undefined,
  decimals: number,
): TokenBalance | undefined {
  const uiBalance = cached?.trim();
  if (!uiBalance) return undefined;
  try {
    return { decimals, balance: toBaseUnits(uiBalance, decimals), uiBalance };
  } catch {
    return undefined;
  }
}
