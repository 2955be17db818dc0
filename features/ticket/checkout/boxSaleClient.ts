import type { Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import type { ReservedPaymentScope } from '@/wallet/order-payments/reservedPayment';
import { type BoxServiceAccess, requestBoxService } from '../shared/boxService';
import { BOX_PAGE_SIZE, ticketBoxNo } from '../shared/boxValues';
import { ticketRecord } from '../ticketValues';
import { type BoxPaymentPermit, boxPaymentIntent, boxPaymentPermit } from './boxPaymentIntent';
import {
  type BoxPurchase,
  type BoxPurchasePage,
  type BoxPurchaseView,
  isUnsignedPurchase,
} from './boxPurchase';
import {
  answersIntent,
  type BoxCheckoutIntent,
  type BoxSaleCatalog,
  invalidCheckout,
  parseBoxCheckoutIntent,
  parseBoxSaleCatalog,
  SALE_TERMS,
} from './boxSale';
import { parseBoxPurchase, parseBoxPurchasePage, requireBoxPurchasePage } from './parseBoxPurchase';

/** Who buys and pays. */
export interface BoxCheckoutScope extends ReservedPaymentScope {
  accessToken: string;
}

export async function fetchBoxSaleCatalog(access: BoxServiceAccess): Promise<BoxSaleCatalog> {
  return parseBoxSaleCatalog(await requestBoxService(access, '/catalog?channel=app'));
}

export async function fetchBoxPurchases(
  access: BoxServiceAccess,
  page: number,
  view: BoxPurchaseView,
): Promise<BoxPurchasePage> {
  requireBoxPurchasePage(page, view);
  const query = `view=${view}&page=${page}&pageSize=${BOX_PAGE_SIZE}`;
  return parseBoxPurchasePage(await requestBoxService(access, `/orders?${query}`), page, view);
}

export async function fetchBoxPurchase(
  access: BoxServiceAccess,
  orderNo: string,
): Promise<BoxPurchase> {
  return parseBoxPurchase(
    await requestBoxService(access, `/orders/${ticketBoxNo(orderNo)}`),
    orderNo,
  );
}

/** The order that the service has made of the intent; null when there is none. */
export async function lookupBoxCheckout(
  scope: BoxCheckoutScope,
  intent: BoxCheckoutIntent,
): Promise<BoxPurchase | null> {
  const { requestId } = parseBoxCheckoutIntent(intent);
  const answer = await requestBoxService(scope, `/order-requests/${encodeURIComponent(requestId)}`);
  const { found, order } = ticketRecord(answer);
  if (found === false && order === null) return null;
  if (found !== true) throw invalidCheckout();
  return requireBoxCheckoutOrder(intent, parseBoxPurchase(order), scope.address);
}

/** The service makes at most one order of an intent, however often it gets it. */
export async function createBoxCheckout(
  scope: BoxCheckoutScope,
  intent: BoxCheckoutIntent,
): Promise<BoxPurchase> {
  const { requestId, saleTier, quantity } = parseBoxCheckoutIntent(intent);
  const answer = await requestBoxService(scope, '/orders', {
    requestId,
    saleTier,
    quantity,
    channel: 'app',
    paymentAsset: 'USDT',
    productType: SALE_TERMS[saleTier].productType,
  });
  return requireBoxCheckoutOrder(intent, parseBoxPurchase(answer), scope.address);
}

/** Gives the units of an unpaid order back. */
export async function releaseBoxCheckout(
  scope: BoxCheckoutScope,
  order: BoxPurchase,
): Promise<BoxPurchase> {
  const { orderNo, reservationExpiresAt } = order;
  const { fingerprint } = boxPaymentIntent(order, scope.address);
  if (reservationExpiresAt === null || !isUnsignedPurchase(order)) throw notUnsigned();
  const answer = await requestBoxService(scope, '/orders/release-reservation', {
    orderNo,
    reservationExpiresAt,
  });
  const released = parseBoxPurchase(answer, orderNo);
  const isReleased =
    released.reservationExpiresAt === null &&
    isUnsignedPurchase(released) &&
    boxPaymentIntent(released, scope.address).fingerprint === fingerprint;
  if (!isReleased) throw notUnsigned();
  return released;
}

/** Asks the service whether it will take the payment. */
export async function preflightBoxPayment(
  scope: BoxCheckoutScope,
  order: BoxPurchase,
): Promise<BoxPaymentPermit> {
  const { chainId, from, to, data } = boxPaymentIntent(order, scope.address);
  if (!isUnsignedPurchase(order)) throw new Error('BOX_PAYMENT_ALREADY_SUBMITTED');
  const requestedAt = clock.monotonicNow();
  const answer = await requestBoxService(scope, '/orders/preflight', {
    orderNo: order.orderNo,
    chainId: String(chainId),
    from,
    to,
    data,
    value: '0x0',
    amount: order.paymentAmount,
  });
  return boxPaymentPermit(order, scope.address, answer, requestedAt);
}

/** Tells the service which transaction to look for: before that, nothing may be sent. */
export async function bindBoxPayment(
  scope: BoxCheckoutScope,
  order: BoxPurchase,
  txHash: Hex,
): Promise<BoxPurchase> {
  const { orderNo } = order;
  const { fingerprint } = boxPaymentIntent(order, scope.address);
  if (order.txHash !== null && order.txHash !== txHash) {
    throw new Error('BOX_PAYMENT_HASH_MISMATCH');
  }
  const answer = await requestBoxService(scope, '/orders/bind-tx', { orderNo, txHash });
  const bound = parseBoxPurchase(answer, orderNo);
  const isSamePayment =
    bound.txHash === txHash && boxPaymentIntent(bound, scope.address).fingerprint === fingerprint;
  if (!isSamePayment) throw new Error('BOX_PAYMENT_BOUND_INTENT_MISMATCH');
  return bound;
}

/** Lets only that order pass which the buyer asked for, and which this address can pay. */
export function requireBoxCheckoutOrder(
  intent: BoxCheckoutIntent,
  order: BoxPurchase,
  address: string,
): BoxPurchase {
  boxPaymentIntent(order, address);
  if (!answersIntent(order, intent)) throw invalidCheckout();
  return order;
}

function notUnsigned(): Error {
  return new Error('BOX_CHECKOUT_NOT_UNSIGNED');
}
