import BigNumber from 'bignumber.js';
import { ticketAmount, ticketId, ticketPage, ticketRecord, ticketTime } from '../ticketValues';
import { isConversionQuantity, MAX_CONVERSION_QUANTITY } from './conversionIntent';

/** What a number of T1 Tickets costs now, in PTS. */
export interface TicketFlashQuote {
  spotPrice: string;
  principal: string;
  fee: string;
  totalPay: string;
  creditAt: string;
}

const SOURCES = ['PTS', 'TICKET_CASH'] as const;
const STATUSES = ['pending', 'frozen', 'credited'] as const;
/** Tickets were once counted in shares. */
const BASES = ['t1_entitlement_v1', 'legacy_standard_shares'] as const;

/** One purchase of Tickets. */
export interface TicketFlashRecord {
  id: string;
  orderNo: string;
  sourceToken: (typeof SOURCES)[number];
  quantity: string;
  basis: (typeof BASES)[number];
  spotPrice: string;
  principal: string;
  fee: string;
  totalPay: string;
  status: (typeof STATUSES)[number];
  createdAt: string;
  /** When the Tickets are expected. */
  creditAt: string | null;
  creditedAt: string | null;
  /** Null for shares. */
  deliveredQuantity: string | null;
}

export interface TicketFlashPage {
  page: number;
  nextPage: number | null;
  items: TicketFlashRecord[];
}

const INVALID = 'Invalid Ticket flash record';
const FEE_RATE = '0.03';
const MAX_ORDER_NO_LENGTH = 64;

/** Accepts a quote only when its sums are right to the last digit. */
export function parseTicketFlashQuote(value: unknown, quantity: number): TicketFlashQuote {
  const quote = ticketRecord(value);
  requireSound(
    quote.inventoryBasis === 't1_entitlement_v1' &&
      quote.sourceToken === 'PTS' &&
      isConversionQuantity(quantity) &&
      quote.ticketQty === quantity &&
      quote.session === 'open',
  );
  const spotPrice = ticketAmount(quote.spotPrice, true);
  const sums = parseSums(quote);
  requireSound(
    BigNumber(spotPrice).times(quantity).eq(sums.principal) &&
      BigNumber(sums.principal).times(FEE_RATE).eq(sums.fee),
  );
  return { spotPrice, ...sums, creditAt: ticketTime(quote.creditAt) };
}

export function parseTicketFlashPage(value: unknown, page: number): TicketFlashPage {
  const answer = ticketPage(value, page, INVALID);
  const items = answer.items.map(parseRecord);
  requireSound(new Set(items.map(({ id }) => id)).size === items.length);
  return { ...answer, items };
}

function parseRecord(value: unknown): TicketFlashRecord {
  const record = ticketRecord(value);
  const { orderNo } = record;
  if (typeof orderNo !== 'string' || !orderNo.trim() || orderNo.length > MAX_ORDER_NO_LENGTH) {
    throw new Error(INVALID);
  }
  const flash = {
    id: ticketId(record.id, INVALID),
    orderNo,
    sourceToken: oneOf(SOURCES, record.sourceToken),
    quantity: ticketId(record.quantity, INVALID),
    basis: oneOf(BASES, record.basis),
    spotPrice: ticketAmount(record.spotPrice, true),
    ...parseSums(record),
    status: oneOf(STATUSES, record.status),
    createdAt: ticketTime(record.createdAt),
    creditAt: parseOptionalTime(record.creditAt),
    creditedAt: parseOptionalTime(record.creditedAt),
  };
  requireSound((flash.status === 'credited') === (flash.creditedAt !== null));
  return { ...flash, deliveredQuantity: parseDelivered(record.deliveredQuantity, flash) };
}

function parseDelivered(
  value: unknown,
  flash: Pick<TicketFlashRecord, 'basis' | 'quantity' | 'sourceToken' | 'status'>,
): string | null {
  if (flash.basis === 'legacy_standard_shares') return null;
  const delivered = ticketAmount(value);
  const quantity = BigNumber(flash.quantity);
  requireSound(
    flash.sourceToken === 'PTS' &&
      quantity.lte(MAX_CONVERSION_QUANTITY) &&
      BigNumber(delivered).isInteger() &&
      quantity.gte(delivered) &&
      quantity.eq(delivered) === (flash.status === 'credited'),
  );
  return delivered;
}

function parseSums(record: Record<string, unknown>) {
  const principal = ticketAmount(record.principal, true);
  const fee = ticketAmount(record.fee);
  const totalPay = ticketAmount(record.totalPay, true);
  requireSound(BigNumber(principal).plus(fee).eq(totalPay));
  return { principal, fee, totalPay };
}

function parseOptionalTime(value: unknown): string | null {
  return value === null ? null : ticketTime(value);
}

function oneOf<Value extends string>(values: readonly Value[], value: unknown): Value {
  const known = values.find((candidate) => candidate === value);
  if (known === undefined) throw new Error(INVALID);
  return known;
}

function requireSound(isValid: boolean): void {
  if (!isValid) throw new Error(INVALID);
}
