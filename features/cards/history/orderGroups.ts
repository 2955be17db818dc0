import type { UCardOrderGroup, UCardOrderHistoryPage } from '../api/orderRequests';
import type { UCardOrder } from '../records/order';
import { ucardOrderState } from '../records/orderRules';

export interface UCardOrderCounts {
  active: number;
  reserved: number;
}

/** Pages read so far, as one. */
export type MergedPage = UCardOrderHistoryPage & {
  /** An order stood on two pages: the list moved while it was read, so others may be missing. */
  overlapping?: boolean;
};

/** `now` is the service's time in milliseconds. */
export function ucardOrderGroup(order: UCardOrder, now: number): UCardOrderGroup {
  const state = ucardOrderState(order, now);
  if (state === 'reserved') return 'reserved';
  return state === 'closed' || state === 'payment_expired' ? 'closed' : 'active';
}

export function countUCardOrderGroups(
  orders: readonly UCardOrder[],
  now: number,
): UCardOrderCounts {
  const counts = { active: 0, reserved: 0 };
  for (const order of orders) {
    const group = ucardOrderGroup(order, now);
    if (group !== 'closed') counts[group] += 1;
  }
  return counts;
}

/** A service that doesn't group gives all orders at once. */
export function servesGroup(page: MergedPage, group: UCardOrderGroup): boolean {
  return page.mode === 'legacy' || page.group === group;
}

export function ordersOfGroup(page: MergedPage, group: UCardOrderGroup): UCardOrder[] {
  if (page.mode === 'grouped') return page.items;
  const now = Date.parse(page.serverTime);
  return page.items.filter((order) => ucardOrderGroup(order, now) === group);
}

/** Known once all orders are. */
export function countsOf(page: MergedPage): UCardOrderCounts | undefined {
  if (page.mode === 'grouped') return page.counts;
  if (page.nextPage !== null || page.overlapping) return undefined;
  return countUCardOrderGroups(page.items, Date.parse(page.serverTime));
}

/** An order that comes again keeps its place and takes what is newer. */
export function mergePages(earlier: MergedPage, next: UCardOrderHistoryPage): MergedPage {
  if (earlier.mode !== next.mode) throw new Error('UCARD_INVALID_RESPONSE');
  const orders = new Map(earlier.items.map((order) => [order.orderNo, order]));
  let overlapping = earlier.overlapping ?? false;
  for (const order of next.items) {
    overlapping ||= orders.has(order.orderNo);
    orders.set(order.orderNo, order);
  }
  return { ...next, items: [...orders.values()], overlapping };
}
