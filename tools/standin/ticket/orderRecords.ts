import type BigNumber from 'bignumber.js';
import { invalidRequest } from '../wallet-core/envelope';
import { toPrice } from './candles';
import type { TicketAccount } from './TicketAccount';
import { toTicketTime } from './ticketTime';

export type Side = 'buy' | 'sell';
export type OrderType = 'limit' | 'market';

/** What somebody asks for. */
export type OrderTerms = {
  side: Side;
  type: OrderType;
  quantity: number;
  /** In cents; null for a market order. */
  price: number | null;
  /** The budget of a market buy. */
  maxPay: string | null;
  agreementRef: string | null;
};

export type TicketOrder = OrderTerms & {
  id: string;
  account: TicketAccount;
  time: number;
  filled: number;
  status: 'open' | 'partial' | 'filled' | 'canceled' | 'expired' | 'rejected';
  /** From before Tickets were whole. */
  isLegacy: boolean;
  /** What is frozen for it: USDT of a buyer, Tickets of a seller. */
  reserved: BigNumber;
  /** The offers that it was last held against. */
  triedAt: string;
};

export type TicketTrade = {
  order: TicketOrder;
  id: string;
  time: number;
  quantity: number;
  price: number;
  amount: string;
  fee: string;
};

const PAGE_SIZE = 20;
const FILTERS = {
  view: ['all', 'current', 'history'],
  side: ['all', 'buy', 'sell'],
  type: ['all', 'limit', 'market'],
} as const;

export function isLive({ status }: TicketOrder): boolean {
  return status === 'open' || status === 'partial';
}

/** As the service tells it; while the market is suspended, so are the orders that wait. */
export function toOrderRecord(order: TicketOrder, isSuspended: boolean) {
  const { id, side, type, quantity, filled, price, maxPay, agreementRef, status } = order;
  const live = isLive(order);
  return {
    ...basisOf(order),
    id,
    time: toTicketTime(order.time),
    side,
    type,
    quantity: String(quantity),
    requestedType: type,
    resumePending: false,
    maxPay,
    agreementRef,
    price: price === null ? null : toPrice(price),
    filledQuantity: String(filled),
    remainingQuantity: live ? String(quantity - filled) : '0',
    status: live && isSuspended ? 'suspended' : status,
    canCancel: live && type === 'limit',
  };
}

export function toTradeRecord({ order, id, time, quantity, price, amount, fee }: TicketTrade) {
  return {
    ...basisOf(order),
    id,
    time: toTicketTime(time),
    side: order.side,
    type: order.type,
    quantity: String(quantity),
    price: toPrice(price),
    amount,
    fee,
  };
}

/** One page of the records that fit the query, the newest first. */
export function pageOfRecords<Item>(
  query: URLSearchParams,
  items: readonly Item[],
  orderOf: (item: Item) => TicketOrder,
  toRecord: (item: Item) => unknown,
) {
  const view = readFilter(query, 'view');
  const side = readFilter(query, 'side');
  const type = readFilter(query, 'type');
  const fitting = items.filter((item) => {
    const order = orderOf(item);
    return (
      (view === 'all' || isLive(order) === (view === 'current')) &&
      (side === 'all' || order.side === side) &&
      (type === 'all' || order.type === type)
    );
  });
  return { view, side, type, ...pageOf(query, fitting.reverse(), toRecord) };
}

/** `items` begin with the newest. */
export function pageOf<Item>(
  query: URLSearchParams,
  items: readonly Item[],
  toRecord: (item: Item) => unknown,
) {
  const page = Number(query.get('page') ?? 1);
  if (!Number.isSafeInteger(page) || page < 1) throw invalidRequest('No such page');
  const end = page * PAGE_SIZE;
  return {
    page,
    nextPage: items.length > end ? page + 1 : null,
    items: items.slice(end - PAGE_SIZE, end).map(toRecord),
  };
}

function readFilter<Name extends keyof typeof FILTERS>(query: URLSearchParams, name: Name) {
  const value = query.get(name) ?? 'all';
  if ((FILTERS[name] as readonly string[]).includes(value)) return value;
  throw invalidRequest(`Unknown ${name}: ${value}`);
}

function basisOf({ isLegacy }: TicketOrder) {
  return { inventoryBasis: isLegacy ? 'legacy_standard_shares' : 't1_entitlement_v1' };
}
