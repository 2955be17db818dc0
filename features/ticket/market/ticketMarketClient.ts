/*
 * Sends the requests of the ticket market and passes each answer through the parser for its kind,
 * so callers get typed data or an exception. Reads and writes share two small helpers that add the
 * common path and return the raw answer as unknown. Where a request names an interval, a page with
 * filters or, for fetching and cancelling, an order number, the same values go to the parser,
 * which refuses an answer to a different question.
 */
import { isRecord } from '@/api/isRecord';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { type PlatformTicketAccount, parsePlatformTicketAccount } from '../platformTicketAccount';
import type { TicketCandleHistory, TicketCandleInterval } from '../shared/candles';
import type {
  TicketOrder,
  TicketRecordPage,
  TicketRecordQuery,
  TicketTrade,
} from '../shared/orderRecords';
import {
  parseTicketMarketSession,
  parseTicketSnapshot,
  type TicketMarketSession,
  type TicketSnapshot,
} from '../ticketSnapshot';
import { ticketRecord } from '../ticketValues';
import { parseTicketCandles } from './parseTicketCandles';
import { parseTicketOrder } from './parseTicketOrder';
import { parseTicketOrders, parseTicketTrades } from './parseTicketRecords';

/**
 * The stream reader builds its address from this as well. Paths are appended directly, so the
 * trailing slash is needed.
 */
export const TICKET_MARKET_PATH = '/tessamund/ticket-market/';
/**
 * Must not exceed the 120 candles that parseTicketCandles accepts.
 */
const CANDLES = 60;

export async function fetchTicketCandles({
  baseUrl,
  accessToken,
  interval,
}: {
  baseUrl: string;
  accessToken: string;
  interval: TicketCandleInterval;
}): Promise<TicketCandleHistory> {
  const path = `candles?interval=${interval}&limit=${CANDLES}`;
  return parseTicketCandles(await get(baseUrl, accessToken, path), interval);
}

export async function fetchTicketSnapshot(
  baseUrl: string,
  accessToken: string,
): Promise<TicketSnapshot> {
  return parseTicketSnapshot(await get(baseUrl, accessToken, 'snapshot'));
}

export async function fetchTicketMarketSession(
  baseUrl: string,
  accessToken: string,
): Promise<TicketMarketSession> {
  return parseTicketMarketSession(await get(baseUrl, accessToken, 'session'));
}

export async function fetchTicketTradingAccount(
  baseUrl: string,
  accessToken: string,
): Promise<PlatformTicketAccount> {
  return parsePlatformTicketAccount(await get(baseUrl, accessToken, 'account'));
}

export async function fetchTicketOrders(
  baseUrl: string,
  accessToken: string,
  page: number,
  filters: TicketRecordQuery,
): Promise<TicketRecordPage<TicketOrder>> {
  const path = `orders?${toQuery(page, filters)}`;
  // The server has to repeat page and filters; a page for other filters throws instead of
  // appearing under the wrong heading.
  return parseTicketOrders(await get(baseUrl, accessToken, path), page, filters);
}

export async function fetchTicketTrades(
  baseUrl: string,
  accessToken: string,
  page: number,
  filters: TicketRecordQuery,
): Promise<TicketRecordPage<TicketTrade>> {
  const path = `trades?${toQuery(page, filters)}`;
  return parseTicketTrades(await get(baseUrl, accessToken, path), page, filters);
}

export async function fetchTicketOrder(
  baseUrl: string,
  accessToken: string,
  orderNo: string,
): Promise<TicketOrder> {
  // Encoding keeps a slash or question mark in the order number from changing the path.
  const path = `orders/${encodeURIComponent(orderNo)}`;
  return parseTicketOrder(await get(baseUrl, accessToken, path), orderNo);
}

export async function cancelTicketOrder(
  baseUrl: string,
  accessToken: string,
  orderNo: string,
): Promise<TicketOrder> {
  const answer = await post(baseUrl, accessToken, 'orders/cancel', { orderNo });
  // Checks that the answer is about this order, not that it is canceled; a caller has to read the
  // returned status to learn the outcome.
  return parseTicketOrder(answer, orderNo);
}

/** The server changes the price at most once for each key. */
export async function amendTicketOrder(
  baseUrl: string,
  accessToken: string,
  orderNo: string,
  price: string,
  idempotencyKey: string,
): Promise<TicketOrder> {
  const path = `orders/${encodeURIComponent(orderNo)}/amend`;
  // To repeat a request whose answer was lost, pass the same key again, since a new key counts as
  // a new change. The same key can also be given to lookupTicketOrderByRequestKey.
  const answer = await post(baseUrl, accessToken, path, { price, idempotencyKey });
  // Here the order sits inside an `order` field, whereas cancelling answers with the order itself.
  return parseTicketOrder(ticketRecord(answer).order);
}

/** What became of the request with that key; null when the server never took one. */
export async function lookupTicketOrderByRequestKey(
  baseUrl: string,
  accessToken: string,
  idempotencyKey: string,
): Promise<TicketOrder | null> {
  const path = `order-requests?idempotencyKey=${encodeURIComponent(idempotencyKey)}`;
  const answer = await get(baseUrl, accessToken, path);
  // Null is returned only for an explicit `found: false` with `order: null`. Anything half-said,
  // such as `found: false` without an `order` field, throws, so that a caller does not take an
  // unclear answer for proof that the request never arrived.
  if (isRecord(answer)) {
    const { found, order } = answer;
    if (found === true && order != null) return parseTicketOrder(order);
    if (found === false && order === null) return null;
  }
  throw new Error('Invalid Ticket amend lookup');
}

function toQuery(page: number, { view, side, type }: TicketRecordQuery): string {
  // Gives, for example, page=2&view=all&side=buy&type=limit, with values escaped where needed.
  return String(new URLSearchParams({ page: String(page), view, side, type }));
}

/**
 * Left as unknown on purpose of type: the result has to go through a parser before its fields can
 * be used.
 */
function get(baseUrl: string, accessToken: string, path: string): Promise<unknown> {
  return walletCoreRequest(TICKET_MARKET_PATH + path, { baseUrl, accessToken });
}

/**
 * The body is handed over as a plain value, not as text.
 */
function post(baseUrl: string, accessToken: string, path: string, body: unknown): Promise<unknown> {
  return walletCoreRequest(TICKET_MARKET_PATH + path, {
    method: 'POST',
    baseUrl,
    accessToken,
    body,
  });
}
