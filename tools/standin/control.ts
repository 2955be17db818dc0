/*
 * Lets a test driver read and change, over HTTP, the state that the running services share. Method
 * and path together pick a branch, which either reads a part, calls one of its methods or passes a
 * conditions object to a helper that merges the JSON body into it. Nothing is copied on the way
 * in: the parts are the live objects, so a change counts for whatever reads them next. Bodies that
 * can't be used get 400 with a short text, and unknown paths get null, so that the caller can look
 * for an answer elsewhere.
 */
import type { CardService } from './cards/createCardService';
import type { EvmChains } from './chain/EvmChains';
import type { Conditions } from './conditions';
import { changeConditions } from './conditions';
import type { Faults } from './faults';
import { parseFault } from './faults';
import { isRecord, parseJson, type StandinReply, type StandinRequest } from './http';
import type { MediaServer } from './media/MediaServer';
import type { MessagingService } from './messaging/createMessagingService';
import type { OtaUpdates } from './releases/OtaUpdates';
import type { StockService } from './stocks/createStockService';
import type { TicketServices } from './ticket/createTicketServices';
import type { ClientRecords } from './wallet-core/ClientRecords';
import type { Sessions } from './wallet-core/sessions';

/** What tests look at and change. */
export type StandinParts = {
  /** What it was asked, the oldest first. */
  requests: StandinRequest[];
  faults: Faults;
  conditions: Conditions;
  sessions: Sessions;
  chains: EvmChains;
  ticket: TicketServices;
  cards: CardService;
  stocks: StockService;
  messaging: MessagingService;
  /** Carries the sound and pictures of calls and live rooms. */
  media: MediaServer;
  updates: OtaUpdates;
  /** What the phone has told of itself. */
  clients: ClientRecords;
  /** What reached the analytics service, the oldest first. */
  analytics: Record<string, unknown>[];
};

/**
 * The branches with nothing to tell share this one object, so whoever receives it must not write
 * into it.
 */
const DONE: StandinReply = { status: 204 };

/** For whoever drives the stand-in from outside its process; null for the app's own requests. */
export function answerControl(request: StandinRequest, parts: StandinParts): StandinReply | null {
  const { requests, faults, conditions, sessions, updates, clients, analytics } = parts;
  const { ticket, cards, stocks } = parts;
  // The path comes without its query, so a query doesn't keep a request from its branch. A known
  // path with another method falls through to null.
  switch (`${request.method} ${request.path}`) {
    case 'GET /__standin/requests':
      // The raw bytes are left out because the body is there as text already. The query object
      // turns into {} in JSON; its content can still be read from the target.
      return { status: 200, body: requests.map(({ bytes, ...request }) => request) };
    case 'DELETE /__standin/requests':
      // Emptied in place, since others hold the same array; a new one would part this list from
      // theirs.
      requests.length = 0;
      return DONE;
    case 'POST /__standin/faults': {
      const fault = parseFault(parseJson(request.body));
      if (!fault) return { status: 400, body: 'A fault needs a path' };
      // Faults are tried in the order they were added, so an earlier one that hits the same
      // request goes first until its times are used up.
      faults.add(fault);
      return DONE;
    }
    case 'DELETE /__standin/faults':
      faults.clear();
      return DONE;
    case 'PUT /__standin/clock': {
      const body = parseJson(request.body);
      // A missing time becomes the text "undefined", which parses to NaN just as a body that is no
      // object does, so the one check below covers both.
      const time = isRecord(body) ? Date.parse(String(body.time)) : Number.NaN;
      if (Number.isNaN(time)) return { status: 400, body: 'The clock needs a time' };
      conditions.setClock(time);
      return DONE;
    }
    case 'POST /__standin/mining/hold':
      // Holding twice keeps the moment of the first hold; only a release clears it.
      conditions.holdMining();
      return DONE;
    case 'POST /__standin/mining/release':
      conditions.releaseMining();
      return DONE;
    case 'PATCH /__standin/swap':
      return change(conditions.swap, request);
    case 'PATCH /__standin/ticket':
      return change(conditions.ticket, request);
    case 'GET /__standin/ticket':
      return { status: 200, body: ticket.read() };
    case 'POST /__standin/ticket/orders': {
      const body = parseJson(request.body);
      if (!isRecord(body)) return { status: 400, body: 'How many orders?' };
      // Whatever isn't "sell" counts as "buy", a missing side too.
      const side = body.side === 'sell' ? 'sell' : 'buy';
      ticket.placeOrders({ count: Number(body.count), side });
      return DONE;
    }
    case 'POST /__standin/ticket/take-over-videos':
      ticket.watches.takeOver();
      return DONE;
    case 'POST /__standin/ticket/doubt-videos':
      ticket.watches.doubt();
      return DONE;
    case 'PUT /__standin/ticket/transfers': {
      const body = parseJson(request.body);
      if (!isRecord(body)) return { status: 400, body: 'Which transfer?' };
      // Both are made texts, so a transfer number may come as 42 or "42".
      ticket.funding.setStatus(String(body.transferNo), String(body.status));
      return DONE;
    }
    case 'POST /__standin/ticket/refuse-tokens':
      ticket.logins.refuseTokens();
      return DONE;
    case 'POST /__standin/ticket/end-logins':
      ticket.logins.end();
      return DONE;
    case 'PATCH /__standin/cards':
      return change(conditions.cards, request);
    case 'GET /__standin/cards':
      return { status: 200, body: cards.read() };
    case 'POST /__standin/cards/decide': {
      const body = parseJson(request.body);
      if (!isRecord(body)) return { status: 400, body: 'What was decided?' };
      // The two checks are independent: one body may decide an order and designs together, the
      // order first.
      if (body.order) cards.orders.decide(String(body.order));
      if (body.designs) cards.designs.decide(String(body.designs));
      return DONE;
    }
    case 'PATCH /__standin/stocks':
      return change(conditions.stocks, request);
    case 'GET /__standin/stocks':
      return { status: 200, body: stocks.read() };
    case 'PATCH /__standin/package':
      return change(conditions.package, request);
    case 'POST /__standin/updates':
      // Text that isn't JSON arrives there as undefined, and the reply comes from there too.
      return updates.control(parseJson(request.body));
    case 'GET /__standin/clients': {
      const { events, profile, pushToken } = clients;
      return { status: 200, body: { events, profile, pushToken, analytics } };
    }
    case 'PATCH /__standin/nodes':
      return change(conditions.nodes, request);
    case 'POST /__standin/nodes/forget':
      conditions.forgetMined();
      return DONE;
    case 'POST /__standin/sessions/revoke':
      sessions.revoke();
      return DONE;
    default:
      return null;
  }
}

/**
 * All or nothing: names and kinds of value are checked before the first is written. For the swap,
 * {"price": 9900} is taken, while {"price": "9900", "shortfall": 5} gets 400 and leaves the
 * shortfall as it was. An empty object changes nothing and still gets 204.
 */
function change(conditions: object, request: StandinRequest): StandinReply {
  const body = parseJson(request.body);
  if (isRecord(body) && changeConditions(conditions, body)) return DONE;
  return { status: 400, body: 'No such conditions' };
}
