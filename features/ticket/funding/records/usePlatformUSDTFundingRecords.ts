/*
 * Reads one page of funding records and holds the page number beside the result. The number is
 * part of the query key, so changing it starts a read of its own instead of overwriting the page
 * before.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../../shared/ticketKeys';
import { useTicketRead } from '../../shared/useTicketRead';
import { fetchPlatformUSDTFundingPage } from '../deposit/platformUSDTFundingClient';
import type { PlatformUSDTFundingRecord } from '../deposit/platformUSDTFundingRecords';

const POLL_MS = 10_000;

/** One page of the user's transfers, read again and again while one of them is on its way. */
export function usePlatformUSDTFundingRecords(funds: TicketFunds) {
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  const read = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'usdt-funding-records', page),
    action: 'fundingRecordsRead',
    read: (context) => fetchPlatformUSDTFundingPage({ baseUrl, ...context }, page),
    // Before the first answer there is no data and so no interval. Only records on the shown page
    // count.
    refetchInterval: ({ state }) => (state.data?.items.some(isOnItsWay) ? POLL_MS : false),
  });
  return { ...read, page, setPage };
}

function isOnItsWay({ status }: PlatformUSDTFundingRecord): boolean {
  return status === 'submitted' || status === 'payout_queued';
}
