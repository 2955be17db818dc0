import BigNumber from 'bignumber.js';
import type { BoxSaleTier } from './boxSale';

const MAX_DIGITS = 2;

export function typeQuantity(text: string): string {
  return text.replace(/\D/g, '').slice(0, MAX_DIGITS);
}

export function stepQuantity(text: string, step: -1 | 1, tier: BoxSaleTier | undefined): string {
  const next = (Number(text) || 1) + step;
  return String(Math.max(1, Math.min(tier?.remaining || 1, next)));
}

/** Null where the tier has no such number of units left. */
export function readQuantity(text: string, tier: BoxSaleTier | undefined): number | null {
  const quantity = Number(text);
  return quantity > 0 && quantity <= (tier?.remaining ?? 0) ? quantity : null;
}

export function formatCheckoutTotal(
  quantity: number | null,
  tier: BoxSaleTier | undefined,
): string {
  if (quantity === null || !tier) return '—';
  return `${BigNumber(tier.unitPrice).times(quantity).toFixed()} USDT`;
}
