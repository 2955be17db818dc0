/*
 * Builds the table of market routes for a funds account, keyed by method and path. The handlers
 * take their input from the query or the JSON body, leave the work to the market, the orders or
 * the batches, and give orders the shape of a record. An order to be cancelled or amended is first
 * fetched with `orders.get` under the caller's account. Missing query values get defaults, and a
 * request for more than 120 candles is cut to 120.
 */
import type { Conditions } from '../conditions';
import { parseJson, type StandinRequest } from '../http';
import { findAgreement } from './agreements';
import { toAccountRecord, toActivities } from './assetRecords';
import type { CancelBatches } from './CancelBatches';
import { pageOfRecords, type TicketOrder, toOrderRecord, toTradeRecord } from './orderRecords';
import { readTexts } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import type { TicketMarket } from './TicketMarket';
import type { TicketOrders } from './TicketOrders';

type MarketParts = {
  conditions: Conditions;
  market: TicketMarket;
  orders: TicketOrders;
  batches: CancelBatches;
};

/** A path part "*" stands for any text and is handed on, decoded. */
export type AccountRoute = (
  account: TicketAccount,
  request: StandinRequest,
  part: string,
) => unknown;

/** What the owner of a funds account may ask of the market. */
export function createMarketRoutes({
  conditions,
  market,
  orders,
  batches,
}: MarketParts): Record<string, AccountRoute> {
  // The session is read at each call, not when the table is built, so a market that gets suspended
  // shows in the next answer. Only live orders then read "suspended"; the status stored in the
  // order stays as it is.
  const toRecord = (order: TicketOrder) =>
    toOrderRecord(order, conditions.ticket.session === 'suspended');
  const bodyOf = (request: StandinRequest) => parseJson(request.body);

  return {
    'GET /session': () => market.session(),
    'GET /snapshot': () => market.snapshot(),
    'GET /candles': (_account, { query }) =>
      market.candles(query.get('interval') ?? '', Math.min(120, Number(query.get('limit') ?? 60))),
    'GET /agreement': (_account, { query }) =>
      findAgreement(query.get('locale') ?? '', conditions.ticket.agreement),

    'GET /account': toAccountRecord,
    'GET /assets/activities': (account, { query }) => toActivities(account, query),
    'GET /trades': (account, { query }) =>
      pageOfRecords(query, orders.tradesOf(account), ({ order }) => order, toTradeRecord),

    'GET /orders': (account, { query }) =>
      pageOfRecords(query, orders.ordersOf(account), (order) => order, toRecord),
    'GET /orders/*': (account, _request, id) => toRecord(orders.get(account, id)),
    'POST /orders': (account, request) => ({
      order: toRecord(orders.place(account, bodyOf(request))),
    }),
    'POST /orders/cancel': (account, request) => {
      // A missing `orderNo`, or one that isn't a text, becomes the empty text and is looked up
      // like any other number.
      const { orderNo = '' } = readTexts(bodyOf(request));
      return toRecord(orders.cancel(orders.get(account, orderNo)));
    },
    'POST /orders/*/amend': (account, request, id) => ({
      order: toRecord(orders.amend(orders.get(account, id), bodyOf(request))),
    }),
    'GET /order-requests': (account, { query }) => {
      // Lets a client that lost the answer to its order find out by key whether the order was
      // made. An unknown key is no error: it gives `found: false` with a null order.
      const order = orders.findByKey(account, query.get('idempotencyKey') ?? '');
      return { found: order !== null, order: order && toRecord(order) };
    },
    'POST /order-requests/close': (account, request) => ({
      order: toRecord(orders.close(account, bodyOf(request))),
    }),

    'POST /cancel-batches': (account, request) => batches.prepare(account, bodyOf(request)),
    'GET /cancel-batches/*': (account, { query }, id) =>
      batches.read(account, id, query.get('after') ?? ''),
    'POST /cancel-batches/*/execute': (account, request, id) =>
      batches.execute(account, id, bodyOf(request)),
  };
}
