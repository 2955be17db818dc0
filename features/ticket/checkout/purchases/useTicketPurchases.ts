/*
 * Reads the user's orders, either a page of them or one by its number. Both go through
 * `useTicketRead`, and whatever picks the data is part of the key, so that another page, view or
 * order is a read of its own.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../../shared/ticketKeys';
import { useTicketRead } from '../../shared/useTicketRead';
import type { BoxPurchaseView } from '../boxPurchase';
import { fetchBoxPurchase, fetchBoxPurchases } from '../boxSaleClient';

/** One page of the user's orders. */
export function useTicketPurchases(funds: TicketFunds) {
  const { baseUrl } = funds;
  // View and page are one state, so they change together and no read goes out for a new view with
  // an old page.
  const [{ view, page }, show] = useState<{ view: BoxPurchaseView; page: number }>({
    view: 'all',
    page: 1,
  });
  const read = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'purchases', 'list', page, view),
    action: 'purchaseRead',
    read: (context) => fetchBoxPurchases({ baseUrl, ...context }, page, view),
  });
  return {
    ...read,
    page,
    view,
    setPage: (next: number) => show({ view, page: next }),
    // Starts again at page 1, as the other view may have fewer pages.
    setView: (next: BoxPurchaseView) => show({ view: next, page: 1 }),
  };
}

export function useTicketPurchase(funds: TicketFunds, orderNo: string) {
  const { baseUrl } = funds;
  return useTicketRead({
    funds,
    key: privateTicketKey(funds, 'purchases', 'detail', orderNo),
    action: 'purchaseRead',
    read: (context) => fetchBoxPurchase({ baseUrl, ...context }, orderNo),
  });
}
