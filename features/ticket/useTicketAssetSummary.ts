import { fetchTicketAssetSummary } from './assets/fetchTicketAssets';
import { endOfBusinessDay, useAtServerTime } from './shared/ticketClock';
import { privateTicketKey } from './shared/ticketKeys';
import { useTicketRead } from './shared/useTicketRead';
import type { TicketFunds } from './useTicketFundsSession';

/** Yields and counts of the funds account; read again as soon as the market's day has ended. */
export function useTicketAssetSummary(funds: TicketFunds) {
  const { baseUrl } = funds;
  const { query, enabled, refresh } = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'assetSummary'),
    action: 'assetSummary',
    read: ({ accessToken }) => fetchTicketAssetSummary(baseUrl, accessToken),
  });
  const { data, dataUpdatedAt, isError, isFetching } = query;
  const isWaiting = enabled && data !== undefined && !isError && !isFetching;
  useAtServerTime(
    isWaiting
      ? {
          time: endOfBusinessDay(data.businessDay),
          serverTime: data.serverTime,
          receivedAt: dataUpdatedAt,
        }
      : null,
    () => void refresh(),
  );
  return query;
}
