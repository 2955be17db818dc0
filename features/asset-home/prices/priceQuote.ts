import { toStoredDecimal } from '@/wallet/db/columns';

/** Decimal texts, in the form in which the database gives them back. */
export interface PriceQuote {
  /** In USD. */
  price: string;
  /** Of the last 24 hours, in percent; "" when the market doesn't tell. */
  change: string;
}

/** Takes numbers and numeric texts; null without a price above zero. */
export function toQuote(price: unknown, change: unknown): PriceQuote | null {
  const value = toNumber(price);
  const changeValue = toNumber(change);
  if (value === undefined || value <= 0) return null;
  return {
    price: toStoredDecimal(String(value)),
    change: changeValue === undefined ? '' : toStoredDecimal(String(changeValue)),
  };
}

function toNumber(value: unknown): number | undefined {
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const number = isNumeric ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : undefined;
}
