import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchTicketFlashQuote } from './ticketFlashClient';

/** What so many Tickets cost; null asks for nothing. */
export function useTicketFlashQuote(funds: TicketFunds, quantity: number | null) {
  const { baseUrl } = funds;
  return useTicketRead({
    funds,
    key: privateTicketKey(funds, 'flash-quote', quantity),
    action: 'flashQuoteRead',
    mayBeRefused: true,
    enabled: quantity !== null,
    read: ({ accessToken }) => fetchTicketFlashQuote(baseUrl, accessToken, quantity ?? 0),
  });
}
