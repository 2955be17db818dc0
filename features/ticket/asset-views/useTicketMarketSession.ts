import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { fetchTicketMarketSession } from '../market/ticketMarketClient';
import { ticketMarketSessionOptions } from '../market/ticketMarketSession';
import { useTicketRead } from '../shared/useTicketRead';

const POLL_MS = 30_000;

/** Whether the market is open, looked up again every half minute. */
export function useTicketMarketSession(funds: TicketFunds) {
  const { baseUrl } = funds;
  const { queryKey, gcTime, structuralSharing } = ticketMarketSessionOptions(funds);
  const { query, enabled, refresh } = useTicketRead({
    funds,
    key: queryKey,
    action: 'marketSession',
    read: ({ accessToken }) => fetchTicketMarketSession(baseUrl, accessToken),
    gcTime,
    structuralSharing,
    refetchInterval: POLL_MS,
  });
  const { data, isError, isPending } = query;
  return {
    data,
    isError,
    isPending,
    enabled,
    refresh,
    isOpen: enabled && !isError && data?.session === 'open',
  };
}
