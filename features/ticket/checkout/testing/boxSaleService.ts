/*
 * An in-memory sale service for tests, which answers the checkout's requests by their path. Orders
 * are kept by request id and changed in place, so each request sees what earlier ones did. A test
 * can read `orders` and `requests`, and steer the binding of payments through `binds`, even
 * between two calls.
 */
import { keccak256 } from 'viem';
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { USDT } from '@/wallet/order-payments/testing/payingWallet';
import { SALE_TERMS } from '../boxSale';

const NOW = '2026-01-02T03:00:00Z';
/**
 * Fifteen minutes after `NOW`. Both times are fixed, so orders come out the same in each run.
 */
const RESERVED_UNTIL = '2026-01-02T03:15:00Z';
const REFUSED = 40005;

const CATALOG = {
  channel: 'app',
  salesOpen: true,
  salesCloseAt: '2026-02-01T00:00:00Z',
  publicSaleTiers: (['A', 'B'] as const).map((tier) => {
    const { max, unitPrice, ticketsPerUnit, boxesPerUnit, requiresOpening } = SALE_TERMS[tier];
    const terms = { ticketsPerUnit, boxesPerUnit, requiresOpening };
    // One less remains than the maximum, so the two limits can be told apart.
    const quota = { maxQuantity: max, remainingQuantity: max - 1 };
    return { tier, unitPriceUsdt: `${unitPrice}.00`, ...quota, ...terms };
  }),
};

type Order = ReturnType<typeof makeOrder>;

/** An order of the app's checkout, as the service sends it. */
export function makeOrder(requestId: string, saleTier: 'A' | 'B' = 'A', quantity = 1) {
  const { productType, ticketsPerUnit, unitPrice } = SALE_TERMS[saleTier];
  // Takes the last eight characters of the request id: one that ends in "0000000a" gives
  // BX-0000000a. Requests in one test need different endings, or their orders share a number.
  const orderNo = `BX-${requestId.slice(-8)}`;
  return {
    orderNo,
    requestId,
    saleTier,
    status: 'awaiting_payment',
    paymentSnapshot: {
      chainId: '56',
      tokenAddress: USDT,
      tokenDecimals: 18,
      payerAddress: SENDER.address,
    },
    paidAt: null as string | null,
    paymentVerifiedAt: null as string | null,
    reservationExpiresAt: RESERVED_UNTIL as string | null,
    txHash: `intent:${orderNo}`,
    channel: 'app',
    productType: productType as string,
    paymentAsset: 'USDT',
    quantity,
    ticketCount: quantity * ticketsPerUnit,
    paymentAmount: `${quantity * unitPrice}.00`,
    ptsTotal: '0',
    createdAt: NOW,
    receiverAddress: RECIPIENT,
  };
}

/** The sale as its buyers know it: one order for each request, and one payment for each order. */
export function startBoxSaleService() {
  const orders = new Map<string, Order>();
  const requests: string[] = [];
  const service = {
    orders,
    /** The paths that were asked for, in order. */
    requests,
    binds: 'taken' as 'taken' | 'refused' | 'down',
    answer: async (url: string, init: RequestInit): Promise<Response> => {
      // Keeps what follows the base path: ".../tessamund/box/orders" gives "/orders". A URL
      // without that part gives an empty path.
      const path = url.split('/tessamund/box')[1] ?? '';
      requests.push(path);
      const body = init.body ? JSON.parse(String(init.body)) : {};
      if (path.startsWith('/catalog')) return success(CATALOG);
      if (path.startsWith('/order-requests/')) {
        // "/order-requests/abc" splits into "", "order-requests" and "abc", hence index 2.
        const order = orders.get(decodeURIComponent(path.split('/')[2] ?? '')) ?? null;
        return success({ found: order !== null, order });
      }
      if (path === '/orders') {
        const { requestId, saleTier, quantity } = body;
        // A request id that is known gets its first order back, whatever tier and quantity are
        // sent this time.
        const order = orders.get(requestId) ?? makeOrder(requestId, saleTier, quantity);
        orders.set(requestId, order);
        return success(order);
      }
      if (path === '/orders/replacements') {
        const { originalTxHash, rawTransaction } = body;
        // Looks for the hash that the order has now. Once replaced, the original hash is no longer
        // found, and a repeat is refused.
        const paid = [...orders.values()].find(({ txHash }) => txHash === originalTxHash);
        if (!paid) return refusal(REFUSED, 'No such payment');
        return success(Object.assign(paid, { txHash: keccak256(rawTransaction) }));
      }
      // The paths from here on all name their order in the body.
      const order = [...orders.values()].find(({ orderNo }) => orderNo === body.orderNo);
      if (!order) return refusal(REFUSED, 'No such order');
      if (path === '/orders/preflight') {
        // Chain, payer and token are echoed from the request, while receiver, amount and deadline
        // come from the order.
        return success({
          allowed: true,
          chainId: body.chainId,
          from: body.from.toLowerCase(),
          tokenAddress: body.to,
          receiver: order.receiverAddress,
          decimals: 18,
          amount: order.paymentAmount,
          reservationExpiresAt: order.reservationExpiresAt,
          serverTime: NOW,
        });
      }
      const isUnsigned = order.txHash.startsWith('intent:');
      if (path === '/orders/bind-tx') {
        if (service.binds === 'down') return new Response('', { status: 503 });
        // A signed order takes the same hash again even with `binds` at 'refused', and never
        // another one. With 'down', no order gets this far.
        const isTaken = isUnsigned ? service.binds === 'taken' : order.txHash === body.txHash;
        if (!isTaken) return refusal(REFUSED, 'Another payment, or too late');
        // Any other path that reaches this point with an unsigned order ends its reservation; a
        // signed order is returned unchanged.
        Object.assign(order, { status: 'payment_submitted', txHash: body.txHash });
      } else if (isUnsigned) order.reservationExpiresAt = null;
      return success(order);
    },
  };
  return service;
}
