/*
 * Keeps a page number, starting at 1, and reads that page of payouts with the address of the funds
 * and the token that the read supplies.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchTicketPackagePayouts } from './ticketPackageClient';

/** One page of what the user's packages have paid. */
export function useTicketPackagePayouts(funds: TicketFunds) {
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  // The page is part of the key, so `setPage` leads to a read of its own.
  const { query, enabled, refresh } = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'packages', 'payouts', page),
    action: 'packagePayoutsRead',
    read: ({ accessToken }) => fetchTicketPackagePayouts(baseUrl, accessToken, page),
  });
  return { query, enabled, refresh, page, setPage };
}
