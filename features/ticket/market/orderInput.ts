import BigNumber from 'bignumber.js';
import type { TicketOrderDraft } from '../shared/orderDraft';
import { PRICE_DECIMALS, readDecimal, readPrice, readWholeNumber } from './orderFigures';

/** Shortcuts to a part of what the balance allows. */
export const TICKET_ORDER_PERCENTAGES = [25, 50, 75, 100] as const;

const FIELDS = {
  price: { step: '0.01', least: '0.01', decimals: PRICE_DECIMALS },
  quantity: { step: '1', least: '0', decimals: 0 },
} as const;

type TicketOrderField = keyof typeof FIELDS;

interface TicketOrderStep {
  value: string;
  field: TicketOrderField;
  direction: -1 | 1;
}

/** The typed text, one step up or down; a text that is no such figure stays as it is. */
export function stepTicketOrderValue({ value, field, direction }: TicketOrderStep): string {
  const { step, least, decimals } = FIELDS[field];
  const current = readDecimal(value || '0', decimals);
  if (!current) return value;
  const moved = current.plus(BigNumber(step).times(direction));
  const next = BigNumber.max(moved, least).toFixed(decimals);
  return readDecimal(next, decimals) ? next : value;
}

/** A whole number of Tickets: so many percent of the most that can be ordered. */
export function ticketOrderRatio(maxQuantity: string, percent: number): string {
  const most = readWholeNumber(maxQuantity);
  if (!most || !(TICKET_ORDER_PERCENTAGES as readonly number[]).includes(percent)) {
    throw new Error('Invalid Ticket quantity ratio');
  }
  return most.times(percent).idiv(100).toFixed();
}

/** Takes a price of the order book into a limit order. */
export function pickTicketLimitPrice(draft: TicketOrderDraft, price: string): TicketOrderDraft {
  const picked = draft.type === 'limit' ? readPrice(price) : null;
  return picked ? { ...draft, price: picked.toFixed(PRICE_DECIMALS) } : draft;
}
