/*
 * Reads the user's boxes and their transfers one page at a time. Each hook keeps its page in local
 * state and uses it both in the key and in the request, so a change of page leads to a read under
 * another key.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import type { TicketBoxFilter } from './boxRecords';
import { fetchTicketBoxTransfers } from './boxTransferClient';
import { fetchTicketBoxes } from './ticketBoxClient';

/** One page of the user's boxes. */
export function useTicketBoxes(funds: TicketFunds) {
  const { baseUrl } = funds;
  const [{ filter, page }, show] = useState<{ filter: TicketBoxFilter; page: number }>({
    filter: '',
    page: 1,
  });
  const read = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'boxes', page, filter),
    action: 'boxesRead',
    read: (context) => fetchTicketBoxes({ baseUrl, ...context }, page, filter),
  });
  return {
    ...read,
    page,
    filter,
    // The page isn't checked here; fetchTicketBoxes does that before it sends anything.
    setPage: (next: number) => show({ filter, page: next }),
    // Filter and page change in one update. Going from page 4 to another filter asks for its page
    // 1, not for a page 4 it may not have.
    setFilter: (next: TicketBoxFilter) => show({ filter: next, page: 1 }),
  };
}

/** One page of the boxes that the user has given away or been given. */
export function useTicketBoxTransfers(funds: TicketFunds) {
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  const read = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'box-transfers', page),
    action: 'boxTransfersRead',
    read: (context) => fetchTicketBoxTransfers({ baseUrl, ...context }, page),
  });
  return { ...read, page, setPage };
}
