import type { Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import { parseOrder, parseOrderPage, type UCardOrder, type UCardOrderPage } from '../records/order';
import type { UCardFreeRequest, UCardNetworkRequest, UCardPaidRequest } from '../records/requests';
import { integer, invalid, record, string } from '../records/values';
import { readFound, requestUCard, type UCardAccess } from './ucardRequest';

export type UCardOrderGroup = 'active' | 'reserved' | 'closed';

export type UCardOrderHistoryPage = UCardOrderPage &
  (
    | /** The service doesn't group: the page holds orders of all kinds. */ { mode: 'legacy' }
    | {
        mode: 'grouped';
        group: UCardOrderGroup;
        counts: { active: number; reserved: number };
      }
  );

/** The transaction that the service expects for an order. */
export interface UCardPreflight {
  /** On the monotonic clock, right before the question was sent. */
  startedAt: number;
  order: UCardOrder;
  transaction: { chainId: string; from: string; to: string; data: string; value: string };
}

/** The service makes at most one order of a request, however often it gets it. */
export async function createUCardOrder(
  access: UCardAccess,
  request: UCardPaidRequest,
  deviceGrant?: string,
): Promise<UCardOrder> {
  return parseOrder(await requestUCard(access, '/orders', withGrant(request, deviceGrant)));
}

export async function claimUCardFree(
  access: UCardAccess,
  request: UCardFreeRequest,
  deviceGrant?: string,
): Promise<UCardOrder> {
  const body = withGrant(request, deviceGrant);
  return parseOrder(await requestUCard(access, '/free-reservations', body));
}

/** The order that a request has become; null when the service never got it. */
export async function lookupUCardOrder(
  access: UCardAccess,
  requestId: string,
): Promise<UCardOrder | null> {
  const path = `/order-requests/${encodeURIComponent(requestId)}`;
  const order = readFound(await requestUCard(access, path), 'order');
  return order === null ? null : parseOrder(order);
}

export async function fetchUCardOrder(access: UCardAccess, orderNo: string): Promise<UCardOrder> {
  return parseOrder(await requestUCard(access, orderPath(orderNo)));
}

export async function fetchUCardOrders(access: UCardAccess, page = 1): Promise<UCardOrderPage> {
  return parseOrderPage(await requestUCard(access, `/orders?page=${page}`));
}

export async function fetchUCardOrderHistory(
  access: UCardAccess,
  group: UCardOrderGroup,
  page = 1,
): Promise<UCardOrderHistoryPage> {
  const answer = record(await requestUCard(access, `/orders?page=${page}&group=${group}`));
  const orders = parseOrderPage(answer);
  if (orders.nextPage !== null && orders.nextPage !== page + 1) invalid();
  if (answer.group === undefined && answer.counts === undefined) {
    return { ...orders, mode: 'legacy' };
  }
  if (answer.group !== group) invalid();
  const { active, reserved } = record(answer.counts);
  const counts = { active: integer(active), reserved: integer(reserved) };
  return { ...orders, mode: 'grouped', group, counts };
}

export async function preflightUCardOrder(
  access: UCardAccess,
  orderNo: string,
): Promise<UCardPreflight> {
  const startedAt = clock.monotonicNow();
  const answer = record(await requestUCard(access, `${orderPath(orderNo)}/preflight`, {}));
  const transaction = record(answer.transaction);
  return {
    startedAt,
    order: parseOrder(answer.order),
    transaction: {
      chainId: string(transaction.chainId),
      from: string(transaction.from),
      to: string(transaction.to),
      // Signed payments are read back in lower case only.
      data: string(transaction.data, 1024).toLowerCase(),
      value: string(transaction.value),
    },
  };
}

/** Tells the service which transaction to look for: before that, nothing may be sent. */
export async function bindUCardOrder(
  access: UCardAccess,
  orderNo: string,
  txHash: Hex,
): Promise<UCardOrder> {
  return parseOrder(await requestUCard(access, `${orderPath(orderNo)}/bind-tx`, { txHash }));
}

/** Gives the order that takes the place of the one named. */
export async function changeUCardNetwork(
  access: UCardAccess,
  { orderNo, ...change }: UCardNetworkRequest,
): Promise<UCardOrder> {
  return parseOrder(await requestUCard(access, `${orderPath(orderNo)}/change-network`, change));
}

export function orderPath(orderNo: string): string {
  return `/orders/${encodeURIComponent(orderNo)}`;
}

function withGrant(request: object, deviceGrant: string | undefined): object {
  return deviceGrant ? { ...request, deviceGrant } : request;
}
