/*
 * Validates orders, and the part of them that trades share, and refuses records whose fields
 * contradict each other. The common part is read first, because basis, side and type decide which
 * budget, quantities, resumption and cancelling are allowed. Status then ties the quantities
 * together: live orders have something left, all others nothing. Any broken rule throws, so a
 * returned order is consistent as a whole.
 */
import BigNumber from 'bignumber.js';
import type {
  TicketInventoryBasis,
  TicketOrder,
  TicketOrderStatus,
  TicketTrade,
} from '../shared/orderRecords';
import { ticketAmount, ticketRecord, ticketTime } from '../ticketValues';
import { parseTicketAgreementRef } from './parseTicketAgreement';

const BASES = ['t1_entitlement_v1', 'legacy_standard_shares'] as const;
const SIDES = ['buy', 'sell'] as const;
const TYPES = ['limit', 'market'] as const;
/**
 * These groups carry rules: what is listed here must have a remainder and may be cancellable.
 * `filled` belongs to neither group, so it must have no remainder and a filled quantity equal to
 * the ordered one.
 */
const LIVE_STATUSES = ['open', 'partial', 'suspended'] as const;
/** Whatever had not been filled was given back. */
const ENDED_STATUSES = ['canceled', 'expired', 'rejected'] as const;
const STATUSES = [...LIVE_STATUSES, 'filled', ...ENDED_STATUSES] as const;

const ORDER_NO = /^[\w-]{1,100}$/;
const BUDGET = /^\d{1,18}(?:\.\d{1,12})?$/;
/**
 * Applies to the `t1_entitlement_v1` basis alone; other quantities may be fractions and have no
 * limit here.
 */
const MAX_WHOLE_QUANTITY = 30_000;

type OrderKind = Pick<TicketTrade, 'inventoryBasis' | 'id' | 'time' | 'side' | 'type' | 'quantity'>;
type Fields = Record<string, unknown>;

export function isOrderNo(value: unknown): value is string {
  return typeof value === 'string' && ORDER_NO.test(value);
}

/** The market may still fill the order. */
export function isLiveStatus(status: TicketOrderStatus): boolean {
  return isOneOf(LIVE_STATUSES, status);
}

/** `expectedId` is the order that was asked for. */
export function parseTicketOrder(value: unknown, expectedId?: string): TicketOrder {
  const record = ticketRecord(value);
  const kind = parseOrderKind(record);
  const requestedType = parseRequestedType(record.requestedType, kind);
  const maxPay = parseBudget(record.maxPay, kind, requestedType);
  // Without an `expectedId`, as when a list is read, any well-formed id is accepted.
  if (expectedId !== undefined && kind.id !== expectedId) {
    throw new Error('Invalid Ticket order identity');
  }
  const filledQuantity = parseQuantity(record.filledQuantity, kind.inventoryBasis);
  const remainingQuantity = parseQuantity(record.remainingQuantity, kind.inventoryBasis);
  // The status is still unchecked at this point. An unknown one gets the strict sum rule here and
  // is refused by parseState afterwards.
  checkQuantities(kind.quantity, filledQuantity, remainingQuantity, record.status);
  const resumePending = parseResumePending(record, kind);
  const state = parseState(record, kind, remainingQuantity);
  return {
    ...kind,
    requestedType,
    resumePending,
    maxPay,
    agreementRef: parseTicketAgreementRef(record.agreementRef),
    price:
      record.price === null && kind.type === 'market' ? null : ticketAmount(record.price, true),
    filledQuantity,
    remainingQuantity,
    ...state,
  };
}

/** What orders and trades have in common. */
export function parseOrderKind(record: Fields): OrderKind {
  const { id, side, type } = record;
  const inventoryBasis = parseBasis(record.inventoryBasis);
  if (!isOrderNo(id) || !isOneOf(SIDES, side) || !isOneOf(TYPES, type)) {
    throw new Error('Invalid Ticket order');
  }
  const time = ticketTime(record.time);
  // The ordered or traded quantity is read as positive, while the filled and remaining quantities
  // of an order may be zero.
  const quantity = parseQuantity(record.quantity, inventoryBasis, true);
  return { inventoryBasis, id, time, side, type, quantity };
}

function parseBasis(value: unknown): TicketInventoryBasis {
  // Absent, null and empty all become null, which leaves the whole-number rules in parseQuantity
  // switched off.
  if (value == null || value === '') return null;
  if (!isOneOf(BASES, value)) throw new Error('Invalid Ticket inventory basis');
  return value;
}

function parseQuantity(value: unknown, basis: TicketInventoryBasis, positive = false): string {
  const text = ticketAmount(value, positive);
  if (basis !== 't1_entitlement_v1') return text;
  const quantity = BigNumber(text);
  if (!quantity.isInteger() || quantity.gt(MAX_WHOLE_QUANTITY)) {
    throw new Error('Invalid whole Ticket quantity');
  }
  // Gives whole quantities one plain spelling without decimals or exponent: "5.00" would become
  // "5". Text of other bases is returned as ticketAmount gave it.
  return quantity.toFixed();
}

/** A market order may run as a limit order, but never the other way round. */
function parseRequestedType(value: unknown, { type }: OrderKind) {
  // Only a missing field falls back to the actual type; an explicit null is refused by the check
  // below.
  const requested = value === undefined ? type : value;
  if (requested !== type && !(requested === 'market' && type === 'limit')) {
    throw new Error('Invalid Ticket requested order type');
  }
  // The cast holds because the check above leaves either the order's own type or "market".
  return requested as typeof type;
}

function parseBudget(value: unknown, { side }: OrderKind, requestedType: string): string | null {
  if (value == null) return null;
  const budget = ticketAmount(value, true);
  // A budget belongs to buying at market. The requested type is what counts, so a market order
  // that runs as a limit order may still have one.
  if (side !== 'buy' || requestedType !== 'market' || !BUDGET.test(budget)) {
    throw new Error('Invalid Ticket order budget');
  }
  return budget;
}

function checkQuantities(quantity: string, filled: string, remaining: string, status: unknown) {
  // An order for 10 with 4 filled must have 6 remaining while it is live. Once canceled, it must
  // show 0 remaining, and the filled 4 need only be no more than 10. Decimal arithmetic keeps the
  // equality exact for fractions.
  const total = BigNumber(filled).plus(remaining);
  const isSound = isOneOf(ENDED_STATUSES, status)
    ? BigNumber(remaining).isZero() && total.lte(quantity)
    : total.eq(quantity);
  if (!isSound) throw new Error('Invalid Ticket order quantities');
}

function parseResumePending({ resumePending = false, status }: Fields, kind: OrderKind): boolean {
  // A suspended order is live but does not qualify, nor does any order of another basis. A missing
  // flag counts as false, whereas null throws.
  const canResume =
    kind.inventoryBasis === 't1_entitlement_v1' &&
    kind.type === 'limit' &&
    (status === 'open' || status === 'partial');
  if (typeof resumePending !== 'boolean' || (resumePending && !canResume)) {
    throw new Error('Invalid Ticket resumption state');
  }
  return resumePending;
}

function parseState({ status, canCancel }: Fields, { type }: OrderKind, remaining: string) {
  // The comparison with isZero below fails when both sides are equal: a live order with nothing
  // left, or an ended one with a remainder. Partial with 6 left gives true against false and
  // passes. Cancelling may be offered only for live limit orders.
  const isLive = isOneOf(LIVE_STATUSES, status);
  if (
    !isOneOf(STATUSES, status) ||
    typeof canCancel !== 'boolean' ||
    isLive === BigNumber(remaining).isZero() ||
    (canCancel && !(isLive && type === 'limit'))
  ) {
    throw new Error('Invalid Ticket order status');
  }
  return { status, canCancel };
}

function isOneOf<Value extends string>(values: readonly Value[], value: unknown): value is Value {
  // The cast widens the list so that `includes` accepts an unknown value; a match then narrows
  // that value for the caller.
  return (values as readonly unknown[]).includes(value);
}
