/*
 * Answers the card requests under ROOT, plus one path outside it that hands out device grants.
 * `answer` takes a request through a fixed order: grant path, open config, login,
 * `orders.advance()`, JSON routes and at last picture routes; null means that nothing here
 * matched. The handlers leave the work to the orders, holders and designs, which share the same
 * `conditions`. The `grants` map links two requests: the grant path fills it, and a reservation
 * uses the entry up when a device proof is asked for.
 */
import { randomUUID } from 'node:crypto';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { parseJson, type StandinReply, type StandinRequest } from '../http';
import type { FundsLogins } from '../ticket/FundsLogins';
import { readTexts } from '../ticket/orderRequests';
import type { TicketAccount } from '../ticket/TicketAccount';
import { toTicketTime } from '../ticket/ticketTime';
import { successReply } from '../wallet-core/envelope';
import { findRoute } from '../wallet-core/findRoute';
import type { Sessions } from '../wallet-core/sessions';
import { CardDesigns } from './CardDesigns';
import { CardHolders, inviteCodeOf } from './CardHolders';
import { type CardOrder, CardOrders } from './CardOrders';
import { toCardRecord } from './cardRecords';
import { cardRefusal } from './cardRefusal';
import { describeSale } from './cardTerms';

const ROOT = '/ucard/v1';
const GRANT = '/wallet-app/v1/ucard/reservation-device';
const PAGE_SIZE = 20;

export type CardService = ReturnType<typeof createCardService>;

type HolderRoute = (account: TicketAccount, request: StandinRequest, ...parts: string[]) => unknown;

/** Payment cards: who holds them, what they cost, and what they look like. */
export function createCardService(
  conditions: Conditions,
  sessions: Sessions,
  logins: FundsLogins,
  chains: EvmChains,
) {
  const orders = new CardOrders(conditions, chains);
  const holders = new CardHolders(conditions);
  const designs = new CardDesigns(conditions);
  /** Each is good for one request of a reservation. */
  const grants = new Map<string, string>();
  const toRecord = (order: CardOrder) =>
    toCardRecord(order, conditions.now(), conditions.cards.oldService);
  const textsOf = (request: StandinRequest) => readTexts(parseJson(request.body));

  // Throws when the account may not reserve. The identity comes first, so an unknown account is
  // refused before its grant is looked at. Where the conditions ask for no proof, a grant that was
  // sent stays in the map.
  const requireHolder = (account: TicketAccount, texts: Record<string, string | undefined>) => {
    if (!holders.isKnown(account)) throw cardRefusal('UCARD_IDENTITY_REQUIRED');
    if (!conditions.cards.proofRequired || conditions.cards.oldService) return;
    // A grant has to come with the request id it was issued for. One stored for `r1` is refused
    // with `r2`, and since the refusal comes before the delete, it still works for `r1`
    // afterwards.
    if (grants.get(texts.deviceGrant ?? '') !== texts.requestId) {
      throw cardRefusal('UCARD_DEVICE_PROOF_REQUIRED');
    }
    grants.delete(texts.deviceGrant ?? '');
  };

  const reserveWith =
    (
      make: (account: TicketAccount, texts: Record<string, string | undefined>) => CardOrder,
    ): HolderRoute =>
    (account, request) => {
      const texts = textsOf(request);
      // A request id that already has an order skips the check: its grant was deleted the first
      // time, so a client that resends after a lost reply could not pass again.
      if (!orders.findByRequest(account, texts.requestId ?? '')) requireHolder(account, texts);
      return toRecord(make(account, texts));
    };

  // Keys join the method and the path below ROOT. What stands at each `*` reaches the handler
  // after the request, and `answer` wraps what the handler returns with `successReply`.
  const routes: Record<string, HolderRoute> = {
    'GET /identity': (account) => {
      const identity = holders.describe(account);
      return { found: identity !== null, identity };
    },
    'POST /identity': (account, request) => holders.register(account, textsOf(request)),
    'POST /verification/send': (account, request) => holders.sendCode(account, textsOf(request)),
    'GET /free-eligibility': (account) => describeRight(account),
    'GET /referrals': (account) => describeReferrals(account),
    'GET /orders': (account, { query }) => listPage(account, query),
    'POST /orders': reserveWith((account, texts) => orders.reserve(account, texts)),
    'POST /free-reservations': reserveWith((account, texts) => orders.claim(account, texts)),
    'GET /order-requests/*': (account, _request, requestId = '') => {
      const order = orders.findByRequest(account, requestId);
      return { found: order !== null, order: order && toRecord(order) };
    },
    'GET /orders/*': (account, _request, number = '') => toRecord(orders.get(account, number)),
    'POST /orders/*/preflight': (account, _request, number = '') => {
      const order = orders.get(account, number);
      return { transaction: orders.preflight(order), order: toRecord(order) };
    },
    'POST /orders/*/bind-tx': (account, request, number = '') => {
      const order = orders.get(account, number);
      orders.bind(order, textsOf(request).txHash ?? '');
      return toRecord(order);
    },
    'POST /orders/*/change-network': (account, request, number = '') =>
      toRecord(orders.changeNetwork(orders.get(account, number), textsOf(request))),
    'PUT /orders/*/appearance': (account, request, number = '') => {
      const order = orders.get(account, number);
      if (order.design) throw cardRefusal('UCARD_DESIGN_LOCKED');
      order.finish = textsOf(request).cardFinish ?? null;
      return toRecord(order);
    },
    'GET /orders/*/design-review': (account, _request, number = '') =>
      designs.describe(orders.get(account, number)),
    'POST /orders/*/design-review': (account, request, number = '') => {
      const order = orders.get(account, number);
      designs.submit(order, textsOf(request));
      return designs.describe(order);
    },
    'POST /orders/*/design-review/cancel': (account, request, number = '') => {
      const order = orders.get(account, number);
      designs.cancel(order, textsOf(request).revision);
      return designs.describe(order);
    },
  };

  // These return no reply but the revision that `answer` hands to `designs.picture`. They stand
  // apart from the other routes because their reply is raw bytes and not the JSON envelope.
  const pictureRoutes: Record<string, (revision: string | null) => string | null> = {
    'GET /orders/*/design/*': () => null,
    'GET /orders/*/design-review/*': (revision) => revision,
  };

  function describeRight(account: TicketAccount) {
    // A claim outweighs the conditions: with `freeCard` at 'eligible' and a card claimed, the
    // status is 'claimed' and `claimOpen` is false.
    const claimed = orders.claimedBy(account);
    return {
      status: claimed ? 'claimed' : conditions.cards.freeCard,
      cardType: 'virtual',
      orderNo: claimed?.number ?? null,
      claimOpen: !claimed && conditions.cards.freeCard === 'eligible',
      serverTime: toTicketTime(conditions.now()),
    };
  }

  function describeReferrals(account: TicketAccount) {
    // Searches the whole order list, not just the account's own. Each order with this account's
    // code counts as 1 USDT while it is 'reserved', so three make `pendingAmount` '3'; an order
    // that moves on drops out of the items and the sum.
    const referred = orders
      .list()
      .filter(
        ({ referralCode, status }) =>
          referralCode === inviteCodeOf(account) && status === 'reserved',
      );
    return {
      inviteCode: inviteCodeOf(account),
      pendingAmount: String(referred.length),
      pendingByAsset: [{ asset: 'USDT', amount: String(referred.length) }],
      creditedAmount: '0',
      nextPage: null,
      items: referred.map((order) => ({
        orderNo: order.number,
        cardType: order.cardType,
        amount: '1',
        asset: 'USDT',
        status: 'pending',
        referredName: '',
        referredPhone: '',
        referredEmail: holders.describe(order.account)?.email ?? '',
        createdAt: toTicketTime(order.createdAt),
      })),
    };
  }

  function listPage(account: TicketAccount, query: URLSearchParams) {
    const all = orders.listOf(account);
    // The old service knows no groups: the parameter is ignored and the reply leaves out `group`
    // and `counts`. Otherwise the counts come from the unfiltered list and don't depend on the
    // group asked for.
    const group = conditions.cards.oldService ? null : query.get('group');
    const fitting = all.filter((order) => !group || groupOf(order) === group);
    // Pages count from 1. With 45 fitting orders, page 2 is the slice from 20 to 40 and names 3 as
    // the next; page 3 holds the last 5 and, as 45 is not above 60, ends with null.
    const page = Number(query.get('page') ?? 1);
    return {
      items: fitting.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE).map(toRecord),
      nextPage: fitting.length > page * PAGE_SIZE ? page + 1 : null,
      serverTime: toTicketTime(conditions.now()),
      ...(group && {
        group,
        counts: {
          active: all.filter((order) => groupOf(order) === 'active').length,
          reserved: all.filter((order) => groupOf(order) === 'reserved').length,
        },
      }),
    };
  }

  async function answer(request: StandinRequest): Promise<StandinReply | null> {
    const { method, path } = request;
    if (`${method} ${path}` === `POST ${GRANT}`) {
      sessions.require(request);
      const deviceGrant = randomUUID();
      grants.set(deviceGrant, textsOf(request).requestId ?? '');
      const expiresAt = toTicketTime(conditions.now() + 60_000);
      return successReply({ deviceGrant, expiresAt });
    }
    // The slash in the test keeps out paths such as `/ucard/v10/orders`. Cutting off ROOT alone
    // leaves that slash in place, so `/ucard/v1/orders` becomes `/orders`, the form the route keys
    // use.
    if (!path.startsWith(`${ROOT}/`)) return null;
    const own = path.slice(ROOT.length);
    if (own === '/config') return successReply(describeSale(conditions));
    const { account } = logins.require(request);
    // Has to finish before a handler runs, so that the handler sees the orders as they stand after
    // it.
    await orders.advance();
    const found = findRoute(routes, method, own);
    if (found) return successReply(await found.route(account, request, ...found.parts));
    const picture = findRoute(pictureRoutes, method, own);
    if (!picture) return null;
    const [number = '', kind = ''] = picture.parts;
    const revision = picture.route(request.query.get('revision'));
    return {
      status: 200,
      headers: { 'Content-Type': kind === 'signature' ? 'image/png' : 'image/jpeg' },
      bytes: designs.picture(orders.get(account, number), kind, revision),
    };
  }

  return {
    orders,
    designs,
    serve: answer,
    /** What stands in the books. */
    read: () => orders.list().map(toRecord),
  };
}

/**
 * Every status other than 'reserved' and 'closed' counts as active, so a new status lands there
 * unless it is named here.
 */
function groupOf({ status }: CardOrder): string {
  return status === 'reserved' || status === 'closed' ? status : 'active';
}
