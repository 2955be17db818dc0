/*
 * Turns what the sale service sends into typed orders and pages, and throws on whatever doesn't
 * fit. An order is read in two passes: each field by itself first, then the fields against one
 * another, with stricter rules for an order that carries a request id. A page runs each of its
 * items through the same order parser, so one bad order fails the whole page. It then has to match
 * the view that was asked for.
 */
import type { Address, Hex } from 'viem';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import {
  boxRequestId,
  isWholeNumber,
  readBoxPage,
  requireBoxPage,
  ticketBoxNo,
  ticketBoxTime,
} from '../shared/boxValues';
import { ticketAmount, ticketRecord } from '../ticketValues';
import {
  BOX_PAYMENT_ASSETS,
  BOX_PRODUCT_TYPES,
  BOX_PURCHASE_CHANNELS,
  BOX_PURCHASE_VIEWS,
  type BoxPaymentSnapshot,
  type BoxPurchase,
  type BoxPurchasePage,
  type BoxPurchaseView,
  boxPurchaseStatuses,
  isTerminalPurchase,
  isUnsignedStatus,
} from './boxPurchase';
import { isBoxSaleTier, SALE_TERMS } from './boxSale';

const INVALID = 'Invalid Ticket purchase data';
/**
 * Decimal digits without sign or leading zero. Twenty digits is the length of 2^64 - 1, but the
 * pattern alone would still let 99999999999999999999 through, so the value is compared with
 * `MAX_CHAIN_ID` as well.
 */
const CHAIN_ID = /^[1-9]\d{0,19}$/;
const MAX_CHAIN_ID = 2n ** 64n - 1n;
const MAX_DECIMALS = 36;
const HASH = /^0x[\da-f]{64}$/i;

/**
 * With `expectedOrderNo`, an answer about another order is refused even if it is sound in itself.
 */
export function parseBoxPurchase(value: unknown, expectedOrderNo?: string): BoxPurchase {
  const record = ticketRecord(value);
  const orderNo = ticketBoxNo(record.orderNo);
  if (expectedOrderNo !== undefined && orderNo !== expectedOrderNo) throw invalidPurchase();
  const paymentAsset = parseOneOf(BOX_PAYMENT_ASSETS, record.paymentAsset);
  // What counts as missing differs by field: the snapshot only as null, times as null or
  // undefined, the request id and the receiver also as an empty string.
  const order: BoxPurchase = {
    orderNo,
    requestId: isAbsent(record.requestId) ? null : boxRequestId(record.requestId),
    status: parseOneOf(boxPurchaseStatuses, record.status),
    paymentSnapshot: record.paymentSnapshot === null ? null : parseSnapshot(record.paymentSnapshot),
    paidAt: parseOptionalTime(record.paidAt),
    paymentVerifiedAt: parseOptionalTime(record.paymentVerifiedAt),
    reservationExpiresAt: parseOptionalTime(record.reservationExpiresAt),
    txHash: parseHash(record.txHash),
    channel: parseOneOf(BOX_PURCHASE_CHANNELS, record.channel),
    productType: parseOneOf(BOX_PRODUCT_TYPES, record.productType),
    paymentAsset,
    quantity: parseCount(record.quantity),
    ticketCount: parseCount(record.ticketCount),
    paymentAmount: ticketAmount(record.paymentAmount, paymentAsset !== 'JYX_GRANT'),
    ptsTotal: ticketAmount(record.ptsTotal),
    createdAt: ticketBoxTime(record.createdAt),
    receiverAddress: isAbsent(record.receiverAddress) ? null : parseAddress(record.receiverAddress),
  };
  // The raw `record` goes along because the second check needs `saleTier` and the unparsed
  // `txHash`, neither of which `order` keeps.
  const isSound =
    isConsistent(order) && (order.requestId === null || isFromCheckout(order, record));
  if (!isSound) throw invalidPurchase();
  return order;
}

export function requireBoxPurchasePage(page: number, view: BoxPurchaseView): void {
  requireBoxPage(page, '');
  if (!BOX_PURCHASE_VIEWS.includes(view)) throw invalidPurchase();
}

export function parseBoxPurchasePage(
  value: unknown,
  page: number,
  view: BoxPurchaseView,
): BoxPurchasePage {
  requireBoxPurchasePage(page, view);
  const { answer, list, nextPage } = readBoxPage(value, page, INVALID);
  const { view: sentView, total } = answer;
  if (sentView !== view || !isWholeNumber(total, 0)) throw invalidPurchase();
  const items = list.map((item) => parseBoxPurchase(item));
  // An order number that comes twice makes the set smaller than the list: numbers 1, 2, 1 give a
  // set of 2 for 3 items, and the page is refused.
  const areDistinct = new Set(items.map(({ orderNo }) => orderNo)).size === items.length;
  const areInView = view === 'all' || items.every(isTerminalIn(view));
  if (!areDistinct || !areInView) throw invalidPurchase();
  const serverTime = ticketBoxTime(answer.serverTime);
  return { page, items, nextPage, total, serverTime };
}

/**
 * In 'history' each order must be terminal, in the view of open orders none may be. 'all' must not
 * get here, as it would be treated like the open view.
 */
function isTerminalIn(view: BoxPurchaseView): (order: BoxPurchase) => boolean {
  return (order) => isTerminalPurchase(order) === (view === 'history');
}

/** What the times, the hash and the status of an order say must fit together. */
function isConsistent(order: BoxPurchase): boolean {
  const { status, paidAt, paymentVerifiedAt, txHash, paymentSnapshot, paymentAsset } = order;
  const isExamined = status === 'payment_review' || status === 'refunded';
  // Each line reads "if the left side doesn't hold, the right side must". So a 'failed' order with
  // a `paymentVerifiedAt` is refused by the third line, and a 'refunded' one without a hash by the
  // second.
  return (
    (paidAt === null || status === 'completed') &&
    (!isExamined || (paymentVerifiedAt !== null && txHash !== null)) &&
    (paymentVerifiedAt === null || isExamined || status === 'completed') &&
    (paymentSnapshot === null || paymentAsset === 'USDT')
  );
}

/** An order that the app may pay, or has paid: `record` is the same order as it was sent. */
function isFromCheckout(order: BoxPurchase, record: Record<string, unknown>): boolean {
  const { orderNo, status, txHash, quantity } = order;
  // Has to come before the lookup in `SALE_TERMS`, which is only defined for known tiers.
  if (!isBoxSaleTier(record.saleTier)) return false;
  const terms = SALE_TERMS[record.saleTier];
  // An unsigned order must carry the placeholder made of its own number, such as `intent:BX-1` for
  // order BX-1. That is compared in `record`, since `parseHash` has already turned it into null in
  // `order`.
  return (
    order.channel === 'app' &&
    order.paymentAsset === 'USDT' &&
    order.productType === terms.productType &&
    order.ticketCount === quantity * terms.ticketsPerUnit &&
    (isUnsignedStatus(status) ? record.txHash === `intent:${orderNo}` : txHash !== null) &&
    (status !== 'completed' || (order.paidAt !== null && order.paymentVerifiedAt !== null))
  );
}

function parseSnapshot(value: unknown): BoxPaymentSnapshot {
  const { chainId, tokenAddress, tokenDecimals, payerAddress } = ticketRecord(value);
  // The order of the tests matters: `BigInt` throws a SyntaxError of its own on text that isn't a
  // number, so the pattern goes first. The id stays a string, as a number can't hold values above
  // 2^53 exactly.
  const isValid =
    typeof chainId === 'string' && CHAIN_ID.test(chainId) && BigInt(chainId) <= MAX_CHAIN_ID;
  if (!isValid || !isWholeNumber(tokenDecimals, 0) || tokenDecimals > MAX_DECIMALS) {
    throw invalidPurchase();
  }
  return {
    chainId,
    tokenAddress: parseAddress(tokenAddress),
    tokenDecimals,
    payerAddress: parseAddress(payerAddress),
  };
}

function parseAddress(value: unknown): Address {
  const address = parsePayableAddress(value);
  if (!address) throw invalidPurchase();
  return address;
}

/** Before there is a payment, the field holds something else. */
function parseHash(value: unknown): Hex | null {
  return typeof value === 'string' && HASH.test(value) ? (value.toLowerCase() as Hex) : null;
}

function parseOptionalTime(value: unknown): string | null {
  return value == null ? null : ticketBoxTime(value);
}

function isAbsent(value: unknown): boolean {
  return value == null || value === '';
}

/**
 * Zero is refused: an order has at least one unit and one ticket.
 */
function parseCount(value: unknown): number {
  if (!isWholeNumber(value, 1)) throw invalidPurchase();
  return value;
}

/**
 * Returns the entry of the list and not `value`, which gives the narrow type without a cast.
 */
function parseOneOf<Text extends string>(texts: readonly Text[], value: unknown): Text {
  const text = texts.find((known) => known === value);
  if (text === undefined) throw invalidPurchase();
  return text;
}

/**
 * Made here but thrown by the caller, so that TypeScript sees the `throw` and narrows the types
 * after it.
 */
function invalidPurchase(): Error {
  return new Error(INVALID);
}
