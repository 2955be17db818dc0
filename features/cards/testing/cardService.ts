/*
 * Plays the card service in memory, answering a URL and its fetch options with a Response. Each
 * request is logged, offered to intercept and, if that gives null, routed by answerTo, which reads
 * or changes the shared list of orders. Tests steer it through the fields of the returned object:
 * time decides whether an order is still open, config is what the config request returns, and
 * loseAnswerTo drops one answer. The builders above it make the same orders and config for tests
 * that need them directly.
 */
import type { Hex } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { buildPaymentData, PaymentKind } from '@/wallet/order-payments/paymentData';
import { USDT } from '@/wallet/order-payments/testing/payingWallet';

/**
 * These times share one UTC format, so comparing them as plain strings puts them in the right
 * order. A test that changes the service's time must keep to that format.
 */
export const NOW = '2026-01-02T03:00:00Z';
export const PAYABLE_UNTIL = '2026-01-02T03:10:00Z';
export const AFTERWARDS = '2026-01-02T04:00:00Z';
export const AGREEMENT = { locale: 'en', ref: 'terms-1', title: 'Terms', body: 'All of them.' };

const USDC = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';
const PRICE = '10';

const option = (asset: 'USDT' | 'USDC') => ({
  id: `56:${asset}`,
  asset,
  chainId: '56',
  tokenAddress: asset === 'USDT' ? USDT : USDC,
  tokenDecimals: 18,
  receiverAddress: RECIPIENT,
});

/**
 * Builds new objects on each call, so a test can change its config without touching another's;
 * only AGREEMENT is shared. The type of paymentOptions admits undefined, so a config without them
 * can be made as well.
 */
export function makeConfig() {
  return {
    enabled: true,
    salesOpen: true,
    reason: '',
    serverTime: NOW,
    cards: [{ type: 'virtual', price: PRICE, originalPrice: '20', available: true }],
    chains: [option('USDT')],
    paymentOptions: [option('USDT'), option('USDC')] as ReturnType<typeof option>[] | undefined,
    customization: { total: 10, remaining: 5, maxLength: 20 },
    verification: { sms: false, email: true },
    agreements: [AGREEMENT],
    commissionRate: '0.1',
    commissionCreditEnabled: true,
  };
}

/**
 * Builds an order that awaits payment. The change is spread last, so it overrides any default,
 * including the payment snapshot.
 */
export function makeOrder(requestId: string, change: object = {}) {
  // Takes the last 12 characters of the request id, so an id ending in 000000000001 gives
  // card-000000000001. Request ids in one test must differ in that tail, or their orders share a
  // number and a lookup finds the first.
  const orderNo = `card-${requestId.slice(-12)}`;
  return {
    orderNo,
    requestId,
    cardType: 'virtual',
    cardFinish: 'obsidian',
    status: 'pending_payment',
    amount: PRICE,
    originalAmount: '20',
    discountRate: '0.5',
    customName: '',
    customizationReserved: false,
    paymentReview: false,
    agreement: AGREEMENT,
    expiresAt: PAYABLE_UNTIL,
    createdAt: NOW,
    reservedAt: null as string | null,
    txHash: null as Hex | null,
    confirmedTxHash: null as Hex | null,
    serverTime: NOW,
    receiptType: 'paid_reservation',
    paymentSnapshot: snapshot(orderNo, '56:USDT') as ReturnType<typeof snapshot> | null,
    ...change,
  };
}

/**
 * A free order starts out reserved: it costs nothing, has its reservation time from the start and
 * carries no payment snapshot.
 */
export function makeFreeOrder(requestId: string) {
  return makeOrder(requestId, {
    status: 'reserved',
    amount: '0',
    discountRate: '0',
    reservedAt: NOW,
    receiptType: 'free_reservation',
    paymentSnapshot: null,
  });
}

export type ServiceOrder = ReturnType<typeof makeOrder>;

/**
 * The reason is given twice, as the error's message and inside data. The code stands in the body
 * only; the HTTP status stays 200.
 */
export function reject(reason: string, data: object = {}, code = 409): Response {
  const error = { code, message: reason };
  return Response.json({ success: false, error, data: { reason, ...data } });
}

/** The card service as its holders know it: one order for each request, one payment for each order. */
export function startCardService() {
  // Kept in the order of creation. Entries are changed in place, so a test that holds an order
  // sees its later status.
  const orders: ServiceOrder[] = [];
  const requests: string[] = [];
  const byRequest = (requestId: string) => orders.find((order) => order.requestId === requestId);

  const service = {
    orders,
    /** What was asked, in order, as in "POST /orders". */
    requests,
    time: NOW,
    config: makeConfig() as object,
    /** Answers in place of the service; null lets it through. */
    intercept: (_request: string, _body: unknown): Response | null | Promise<Response | null> =>
      null,
    /** The service has done what it was asked, but nobody learns of it. */
    loseAnswerTo: '',
    answer: async (url: string, init: RequestInit): Promise<Response> => {
      const { pathname } = new URL(url);
      // Keeps what follows the version prefix, so a path ending in /ucard/v1/orders becomes
      // /orders. The query string is already gone, as pathname leaves it out.
      const path = pathname.split('/ucard/v1')[1] ?? pathname;
      const request = `${init.method} ${path}`;
      // Logged before anything can answer, so intercepted requests and those whose answer gets
      // lost are listed too.
      requests.push(request);
      const body = init.body ? JSON.parse(String(init.body)) : {};
      // A Response from intercept wins, and answerTo is then not called, so the orders stay as
      // they were.
      const answer =
        (await service.intercept(request, body)) ?? answerTo(request, path.split('/'), body);
      // Tested after the answer is made, so a new or changed order stays while the caller sees a
      // network failure. The match is on the end of the request: "/orders" fits both GET and POST.
      if (service.loseAnswerTo && request.endsWith(service.loseAnswerTo)) {
        // Cleared before throwing, so only one answer is lost and a retry gets through.
        service.loseAnswerTo = '';
        throw new TypeError('Network request failed');
      }
      return answer;
    },
  };
  // Gives a copy stamped with the service's current time; the stored order keeps the server time
  // it was made with.
  const show = (order: ServiceOrder) => ({ ...order, serverTime: service.time });

  function answerTo(request: string, path: string[], body: Record<string, string>): Response {
    // The path starts with a slash, so its first piece is empty and skipped:
    // /orders/card-1/preflight gives root "orders", name "card-1" and action "preflight".
    const [, root = '', name = '', action = ''] = path;
    if (request === 'GET /config') return success(service.config);
    if (root === 'identity') return success({ found: false, identity: null });
    if (root === 'free-eligibility') return success(ineligible);
    if (root === 'referrals') return success(noReferrals);
    if (root === 'order-requests') {
      const order = byRequest(name);
      return success({ found: Boolean(order), order: order ? show(order) : null });
    }
    if (request === 'GET /orders') {
      // Newest first. The reversal works on the new array from map, so the shared list keeps its
      // order.
      return success({ items: orders.map(show).reverse(), nextPage: null, serverTime: NOW });
    }
    if (request === 'POST /orders') {
      // A request without a payment option falls back to USDT on its chain: chain 56 gives
      // 56:USDT.
      const { requestId = '', cardType, chainId, paymentOptionId = `${chainId}:USDT` } = body;
      // A request id seen before gets its existing order back unchanged, so a caller that lost the
      // first answer can repeat the request without making a second order.
      const known = byRequest(requestId);
      const order = known ?? makeOrder(requestId, { cardType });
      if (!known) {
        order.paymentSnapshot = snapshot(order.orderNo, paymentOptionId);
        orders.push(order);
      }
      return success(show(order));
    }
    // Whatever was not answered above is taken to be about one order, with the second path piece
    // as its number.
    const order = orders.find(({ orderNo }) => orderNo === name);
    if (!order) return reject('UCARD_NOT_FOUND');
    // Open means unpaid and before the expiry; at the very moment of expiry the order already
    // counts as closed.
    const isOpen = order.status === 'pending_payment' && service.time < order.expiresAt;
    if (action === 'preflight')
      return success({ order: show(order), transaction: proposePayment(order) });
    if (action === 'bind-tx') {
      // Binding the same hash again succeeds without a change, even after the expiry. A different
      // hash needs an open order, and since the first binding ends the pending status, a second
      // hash is refused.
      if (order.txHash !== body.txHash) {
        if (!isOpen) return reject('UCARD_PAYMENT_CLOSED');
        Object.assign(order, { txHash: body.txHash, status: 'payment_submitted' });
      }
    }
    if (action === 'change-network') {
      const { requestId = '', chainId, paymentOptionId = `${chainId}:USDT` } = body;
      // The first request closes the old order and adds a new one with the chosen payment option.
      // A repeat finds the new order by its request id and returns it, although the old one is no
      // longer open.
      if (!byRequest(requestId)) {
        if (!isOpen) return reject('UCARD_NETWORK_LOCKED');
        const next = makeOrder(requestId);
        next.paymentSnapshot = snapshot(next.orderNo, paymentOptionId);
        order.status = 'closed';
        orders.push(next);
      }
      return success(show(byRequest(requestId) ?? order));
    }
    return success(show(order));
  }
  return service;
}

export type CardService = ReturnType<typeof startCardService>;

const ineligible = {
  status: 'ineligible',
  cardType: 'virtual',
  orderNo: null,
  claimOpen: false,
  serverTime: NOW,
};
const noReferrals = {
  inviteCode: 'FRIEND',
  pendingAmount: '0',
  creditedAmount: '0',
  nextPage: null,
  items: [],
};

/**
 * An id that ends in USDC picks that token, and any other picks USDT. The option's own id is taken
 * out and put back as paymentOptionId, so the snapshot has no plain id.
 */
function snapshot(orderNo: string, paymentOptionId: string) {
  const { id, ...terms } = option(paymentOptionId.endsWith('USDC') ? 'USDC' : 'USDT');
  const payer = { payerAddress: SENDER.address, amount: PRICE, reference: orderNo };
  return { ...terms, paymentOptionId: id, ...payer };
}

/** The transaction that pays an order, as the service proposes it. */
export function proposePayment({ orderNo, paymentSnapshot }: ServiceOrder) {
  // The price of 10 becomes 10 × 10^18 base units, in line with the 18 decimals that each option
  // states.
  const data = buildPaymentData({
    kind: PaymentKind.Card,
    receiver: RECIPIENT,
    amount: BigInt(PRICE) * 10n ** 18n,
    reference: orderNo,
  });
  const to = paymentSnapshot?.tokenAddress ?? '';
  // The call goes to the token's address and carries no coin; the amount and the order number
  // travel in the data.
  return { chainId: '56', from: SENDER.address, to, data, value: '0x0' };
}
