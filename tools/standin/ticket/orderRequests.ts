/*
 * Turns the untyped body of a request into checked order terms or an amended price, each with its
 * idempotency key. Both readers first keep just the text fields, then check them, and throw an
 * invalid-request refusal before anything is converted.
 */
import { isRecord } from '../http';
import { invalidRequest } from '../wallet-core/envelope';
import type { OrderTerms } from './orderRecords';
import { toCents } from './TicketMarket';

/**
 * Allows "14.5" and "14.50", but not "014.50", "14.505" or ".5".
 */
const PRICE = /^(0|[1-9]\d*)(\.\d{1,2})?$/;
const AMOUNT = /^\d{1,18}(\.\d{1,12})?$/;
const KEY = /^[\w:-]{8,96}$/;

/** Empty texts stand for what an order doesn't have. */
export function readOrderRequest(body: unknown): { terms: OrderTerms; key: string } {
  const { side, type, price, quantity, maxPay, idempotencyKey, agreementRef } = readTexts(body);
  // Price and type must agree: a limit order needs a price, a market order needs the empty text. A
  // budget is for market buys alone. The quantity is a whole number from 1 to 30000 without
  // leading zeros.
  const isValid =
    (side === 'buy' || side === 'sell') &&
    (type === 'limit' || type === 'market') &&
    (type === 'limit' ? isPrice(price) : price === '') &&
    (maxPay === '' || (AMOUNT.test(maxPay ?? '') && type === 'market' && side === 'buy')) &&
    /^[1-9]\d{0,4}$/.test(quantity ?? '') &&
    Number(quantity) <= 30_000;
  if (!isValid) throw invalidRequest('Invalid order');
  const terms: OrderTerms = {
    side,
    type,
    price: type === 'limit' ? toCents(price ?? '') : null,
    quantity: Number(quantity),
    maxPay: maxPay || null,
    agreementRef: agreementRef || null,
  };
  return { terms, key: readKey(idempotencyKey) };
}

export function readAmendment(body: unknown): { price: number; key: string } {
  const { price, idempotencyKey } = readTexts(body);
  if (!isPrice(price)) throw invalidRequest('Invalid price');
  return { price: toCents(price), key: readKey(idempotencyKey) };
}

/**
 * Fields that aren't texts are dropped, so a quantity sent as the number 10 counts as missing.
 */
export function readTexts(body: unknown): Record<string, string | undefined> {
  if (!isRecord(body)) throw invalidRequest('The request has no body');
  return Object.fromEntries(
    Object.entries(body).filter((field): field is [string, string] => typeof field[1] === 'string'),
  );
}

function readKey(key: string | undefined): string {
  if (key === undefined || !KEY.test(key)) throw invalidRequest('Invalid idempotency key');
  return key;
}

function isPrice(price: string | undefined): price is string {
  return price !== undefined && PRICE.test(price) && Number(price) > 0;
}
