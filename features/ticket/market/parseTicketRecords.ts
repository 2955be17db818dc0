/*
 * Reads one page of orders or of trades and makes sure it is the page that was asked for. Both go
 * through the same page check, which compares the repeated filters and page number, then parses
 * each item and holds it against side and type. Orders are also held against the view, which takes
 * their status. One unfitting item refuses the whole page, so a list never mixes in records of
 * another filter.
 */
import type {
  TicketOrder,
  TicketRecordPage,
  TicketRecordQuery,
  TicketTrade,
} from '../shared/orderRecords';
import { ticketAmount, ticketRecord } from '../ticketValues';
import { isLiveStatus, parseOrderKind, parseTicketOrder } from './parseTicketOrder';

const ALL_RECORDS: TicketRecordQuery = { view: 'all', side: 'all', type: 'all' };
const PAGE_SIZE = 20;

/** `page` and `filters` are those that were asked for; the server repeats them. */
export function parseTicketOrders(
  value: unknown,
  page: number,
  filters = ALL_RECORDS,
): TicketRecordPage<TicketOrder> {
  return parsePage(value, page, filters, (item) => {
    const order = parseTicketOrder(item);
    // Any view other than "all" and "current" takes the orders that are no longer live. A canceled
    // order in the "current" view gives false against true and is refused.
    const isInView =
      filters.view === 'all' || isLiveStatus(order.status) === (filters.view === 'current');
    if (!isInView) throw new Error('Invalid Ticket record filters');
    return order;
  });
}

export function parseTicketTrades(
  value: unknown,
  page: number,
  filters = ALL_RECORDS,
): TicketRecordPage<TicketTrade> {
  return parsePage(value, page, filters, parseTrade);
}

function parseTrade(value: unknown): TicketTrade {
  const record = ticketRecord(value);
  // A trade without a known fee must say null. The fee is read without the positive flag that
  // price and amount carry.
  return {
    ...parseOrderKind(record),
    price: ticketAmount(record.price, true),
    amount: ticketAmount(record.amount, true),
    fee: record.fee === null ? null : ticketAmount(record.fee),
  };
}

function parsePage<Item extends Pick<TicketTrade, 'side' | 'type'>>(
  value: unknown,
  page: number,
  filters: TicketRecordQuery,
  parseItem: (item: unknown) => Item,
): TicketRecordPage<Item> {
  const { view, side, type, nextPage, items, ...record } = ticketRecord(value);
  if (view !== filters.view || side !== filters.side || type !== filters.type) {
    throw new Error('Invalid Ticket record filters');
  }
  // Pages count from 1, and the next one can only be the direct successor: page 3 allows null or
  // 4. This keeps a caller who follows `nextPage` from looping or skipping.
  if (
    record.page !== page ||
    !Number.isSafeInteger(page) ||
    page < 1 ||
    !(nextPage === null || nextPage === page + 1) ||
    !Array.isArray(items) ||
    items.length > PAGE_SIZE
  ) {
    throw new Error('Invalid Ticket page');
  }
  const parsed = items.map((value) => {
    // The filter has to be the item's own value or "all". For a buy, the list is "buy" and "all",
    // so a filter of "sell" fails.
    const item = parseItem(value);
    const isWanted = (['side', 'type'] as const).every((name) =>
      [item[name], 'all'].includes(filters[name]),
    );
    if (!isWanted) throw new Error('Invalid Ticket record filters');
    return item;
  });
  return { page, nextPage, items: parsed };
}
