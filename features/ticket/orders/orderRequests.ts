import BigNumber from 'bignumber.js';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { parseTicketOrder } from '../market/parseTicketOrder';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import type { TicketOrderIntent } from '../shared/orderDraft';
import type { TicketOrder } from '../shared/orderRecords';
import { ticketRecord } from '../ticketValues';
import { ticketOrderBudgetAllows } from './orderIntent';

interface TicketOrderRequestContext {
  baseUrl: string;
  accessToken: string;
  /** Throws once the order's screen or account has gone; a late answer is then dropped. */
  requireCurrent: () => void;
}

/** The server makes at most one order of a request, however often it gets it. */
export async function placeTicketOrderRequest(
  context: TicketOrderRequestContext,
  intent: TicketOrderIntent,
): Promise<TicketOrder> {
  if (intent.closing) throw new Error('Ticket order request operation mismatch');
  if (intent.agreementRef === null) throw new Error('Missing Ticket agreement consent');
  if (!ticketOrderBudgetAllows(intent, intent.maxPay)) {
    throw new Error('Missing Ticket order budget');
  }
  return send(context, 'orders', intent);
}

/** Gives a request up: what has made no order yet never will. Gives the order that came of it. */
export async function closeTicketOrderRequest(
  context: TicketOrderRequestContext,
  intent: TicketOrderIntent,
): Promise<TicketOrder> {
  if (!intent.closing) throw new Error('Ticket order request operation mismatch');
  return send(context, 'order-requests/close', intent);
}

/** Null when the server has made no order of the request. */
export async function lookupTicketOrderRequest(
  context: TicketOrderRequestContext,
  intent: TicketOrderIntent,
): Promise<TicketOrder | null> {
  const path = `order-requests?idempotencyKey=${encodeURIComponent(intent.requestId)}`;
  const answer = await walletCoreRequest(TICKET_MARKET_PATH + path, { ...context });
  return parseTicketOrderRequestResult(answer, intent);
}

function parseTicketOrderRequestResult(
  value: unknown,
  intent: TicketOrderIntent,
): TicketOrder | null {
  const { found, order } = ticketRecord(value);
  if (found === false && order === null) return null;
  if (found !== true) throw new Error('Invalid Ticket order request result');
  const known = parseTicketOrder(order);
  // Whoever amended the order since has changed its price, and nothing else.
  return checkTicketOrderResult(known, { ...intent, price: known.price });
}

/** Lets only that order pass which the user asked for. */
function checkTicketOrderResult(order: TicketOrder, intent: TicketOrderIntent): TicketOrder {
  const isAsked =
    order.inventoryBasis === 't1_entitlement_v1' &&
    order.agreementRef === intent.agreementRef &&
    order.side === intent.side &&
    order.requestedType === intent.type &&
    isSameAmount(order.quantity, intent.quantity) &&
    isSameAmount(order.maxPay, intent.maxPay) &&
    (intent.type === 'market' || isSameAmount(order.price, intent.price));
  if (!isAsked) throw new Error('Ticket order request mismatch');
  return order;
}

async function send(
  context: TicketOrderRequestContext,
  path: string,
  intent: TicketOrderIntent,
): Promise<TicketOrder> {
  const { side, type, price, quantity, maxPay, requestId, agreementRef } = intent;
  const answer = await walletCoreRequest(TICKET_MARKET_PATH + path, {
    ...context,
    method: 'POST',
    body: {
      side,
      type,
      price: price ?? '',
      quantity,
      maxPay: maxPay ?? '',
      idempotencyKey: requestId,
      agreementRef: agreementRef ?? '',
    },
  });
  return checkTicketOrderResult(parseTicketOrder(ticketRecord(answer).order), intent);
}

function isSameAmount(one: string | null, other: string | null): boolean {
  return one === null || other === null ? one === other : BigNumber(one).eq(other);
}
