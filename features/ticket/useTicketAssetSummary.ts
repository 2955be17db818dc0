import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { fetchTicketAssetSummary } from './assets/fetchTicketAssets';
import { endOfBusinessDay } from './shared/ticketClock';
import { privateTicketKey } from './shared/ticketKeys';
import { useReadAgainAt } from './shared/useReadAgainAt';
import { useTicketRead } from './shared/useTicketRead';

/** Yields and counts of the funds account; read again as soon as the market's day has ended. */
export function useTicketAssetSummary(funds: TicketFunds) {
  const { baseUrl } = funds;
  const read = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'assetSummary'),
    action: 'assetSummary',
    read: ({ accessToken }) => fetchTicketAssetSummary(baseUrl, accessToken),
  });
  useReadAgainAt(read, ({ businessDay }) => endOfBusinessDay(businessDay), read.refresh);
  return read.query;
}
