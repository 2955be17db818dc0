import BigNumber from 'bignumber.js';
import { boxRequestId, ticketBoxTime } from '../shared/boxValues';
import { ticketAmount, ticketRecord } from '../ticketValues';
import type { BoxPurchase } from './boxPurchase';

export type BoxSaleTierName = 'A' | 'B';

/** What is sold never changes: a service that says otherwise isn't believed. */
export const SALE_TERMS = {
  A: {
    productType: 'TICKET',
    ticketsPerUnit: 1,
    boxesPerUnit: 0,
    requiresOpening: false,
    /** In USDT. */
    unitPrice: 100,
    max: 3,
  },
  B: {
    productType: 'BOX',
    ticketsPerUnit: 5,
    boxesPerUnit: 1,
    requiresOpening: true,
    unitPrice: 500,
    max: 10,
  },
} as const;

export interface BoxSaleTier {
  tier: BoxSaleTierName;
  unitPrice: string;
  /** Units per order. */
  max: number;
  /** Units that this buyer can still get. */
  remaining: number;
}

export interface BoxSaleCatalog {
  open: boolean;
  closesAt: string;
  tiers: BoxSaleTier[];
}

/** What a buyer has asked for. The request id lets the service make one order of it at most. */
export interface BoxCheckoutIntent {
  requestId: string;
  saleTier: BoxSaleTierName;
  quantity: number;
}

export function isBoxSaleTier(value: unknown): value is BoxSaleTierName {
  return value === 'A' || value === 'B';
}

export function parseBoxSaleCatalog(value: unknown): BoxSaleCatalog {
  const { channel, salesOpen, salesCloseAt, publicSaleTiers } = ticketRecord(value);
  const isValid =
    channel === 'app' &&
    typeof salesOpen === 'boolean' &&
    Array.isArray(publicSaleTiers) &&
    publicSaleTiers.length === 2;
  if (!isValid) throw invalidCheckout();
  const tiers = publicSaleTiers.map(parseTier);
  if (tiers[0]?.tier === tiers[1]?.tier) throw invalidCheckout();
  return { open: salesOpen, closesAt: ticketBoxTime(salesCloseAt), tiers };
}

export function parseBoxCheckoutIntent(value: unknown): BoxCheckoutIntent {
  const { requestId, saleTier, quantity } = ticketRecord(value);
  if (!isBoxSaleTier(saleTier) || !isUpTo(SALE_TERMS[saleTier].max, quantity) || quantity === 0) {
    throw invalidCheckout();
  }
  return { requestId: boxRequestId(requestId), saleTier, quantity };
}

/** Whether the order is what the buyer asked for, at the price that was shown. */
export function answersIntent(order: BoxPurchase, intent: BoxCheckoutIntent): boolean {
  const { requestId, saleTier, quantity } = intent;
  const { productType, unitPrice } = SALE_TERMS[saleTier];
  return (
    order.requestId === requestId &&
    order.quantity === quantity &&
    order.productType === productType &&
    BigNumber(order.paymentAmount).eq(unitPrice * quantity)
  );
}

export function invalidCheckout(): Error {
  return new Error('BOX_CHECKOUT_INVALID');
}

function parseTier(value: unknown): BoxSaleTier {
  const record = ticketRecord(value);
  const { tier, remainingQuantity: remaining } = record;
  if (!isBoxSaleTier(tier)) throw invalidCheckout();
  const { max, ...terms } = SALE_TERMS[tier];
  const unitPrice = ticketAmount(record.unitPriceUsdt, true);
  const isAsKnown =
    record.maxQuantity === max &&
    record.ticketsPerUnit === terms.ticketsPerUnit &&
    record.boxesPerUnit === terms.boxesPerUnit &&
    record.requiresOpening === terms.requiresOpening &&
    BigNumber(unitPrice).eq(terms.unitPrice);
  if (!isAsKnown || !isUpTo(max, remaining)) throw invalidCheckout();
  return { tier, unitPrice, max, remaining };
}

function isUpTo(max: number, value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= max;
}
