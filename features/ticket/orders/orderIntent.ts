import BigNumber from 'bignumber.js';
import { parseTicketAgreementRef } from '../market/parseTicketAgreement';
import { createIntentStore } from '../shared/createIntentStore';
import type { TicketOrderIntent, TicketOrderParameters } from '../shared/orderDraft';
import { ticketRecord } from '../ticketValues';

const REQUEST_ID = /^to-[0-9a-f]{32}$/;
/** Above 0, with exactly two decimals. */
const PRICE = /^(?!0\.00)(?:0|[1-9]\d{0,27})\.\d{2}$/;
const BUDGET = /^(?=.*[1-9])\d{1,18}(?:\.\d{1,12})?$/;
/** A whole number up to 30000. */
const QUANTITY = /^(?:[1-9]\d{0,3}|[12]\d{4}|30000)$/;
/** At most 128 characters without white space around them. */
const AGREEMENT_VERSION = /^\S(?:[\s\S]{0,126}\S)?$/;

/** Keeps the one order request of an owner whose outcome isn't known yet. */
export const ticketOrderIntent = createIntentStore<TicketOrderIntent>({
  name: 'order',
  prefix: 'zant.ticket.order.v1:',
  parse: (text) => parseTicketOrderIntent(JSON.parse(text)),
  toText: (intent) => JSON.stringify(parseTicketOrderIntent(intent)),
});

export function parseTicketOrderIntent(value: unknown): TicketOrderIntent {
  const record = ticketRecord(value);
  const { version, side, type, closing } = record;
  if (
    version !== 1 ||
    (side !== 'buy' && side !== 'sell') ||
    (type !== 'limit' && type !== 'market') ||
    typeof closing !== 'boolean'
  ) {
    throw invalidIntent();
  }
  return {
    version,
    requestId: parseText(record.requestId, REQUEST_ID),
    side,
    type,
    price: type === 'limit' ? parseText(record.price, PRICE) : parseNull(record.price),
    maxPay: isMarketBuy({ side, type })
      ? parseBudget(record.maxPay)
      : parseNull(record.maxPay ?? null),
    quantity: parseText(record.quantity, QUANTITY),
    agreementVersion: parseText(record.agreementVersion, AGREEMENT_VERSION),
    agreementRef: parseTicketAgreementRef(record.agreementRef),
    closing,
  };
}

/** A market buy needs a limit that still covers what it may cost now; other orders have none. */
export function ticketOrderBudgetAllows(
  order: Pick<TicketOrderParameters, 'side' | 'type' | 'maxPay'>,
  budget: string | null,
): boolean {
  const { maxPay } = order;
  if (!isMarketBuy(order)) return maxPay === null;
  if (maxPay === null || budget === null) return false;
  return BigNumber(budget).gt(0) && BigNumber(budget).lte(maxPay);
}

/** The request says all that a new order must; older ones may lack agreement or budget. */
export function isPlaceable(intent: TicketOrderIntent): boolean {
  return (
    !intent.closing &&
    intent.agreementRef !== null &&
    ticketOrderBudgetAllows(intent, intent.maxPay)
  );
}

function isMarketBuy({ side, type }: Pick<TicketOrderParameters, 'side' | 'type'>): boolean {
  return side === 'buy' && type === 'market';
}

function parseText(value: unknown, pattern: RegExp): string {
  if (typeof value !== 'string' || !pattern.test(value)) throw invalidIntent();
  return value;
}

function parseBudget(value: unknown): string | null {
  return value == null ? null : parseText(value, BUDGET);
}

function parseNull(value: unknown): null {
  if (value !== null) throw invalidIntent();
  return value;
}

function invalidIntent(): Error {
  return new Error('Invalid Ticket order intent');
}
