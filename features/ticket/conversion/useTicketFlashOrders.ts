import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchTicketFlashOrders } from './ticketFlashClient';

/** One page of the Tickets that the user has bought with points. */
export function useTicketFlashOrders(funds: TicketFunds) {
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  const { query, enabled, refresh } = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'flash-orders', page),
    action: 'flashOrdersRead',
    read: ({ accessToken }) => fetchTicketFlashOrders(baseUrl, accessToken, page),
  });
  return { query, enabled, refresh, page, setPage };
}
