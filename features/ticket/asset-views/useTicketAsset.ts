import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { fetchTicketAssetActivities } from '../assets/fetchTicketAssets';
import type { TicketActivityAsset } from '../assets/ticketAssetActivities';
import { fetchTicketSnapshot, fetchTicketTradingAccount } from '../market/ticketMarketClient';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';

const ACTION = 'assetRead';

/**
 * The funds account and, unless only that is wanted, one page of an asset's movements and the market
 * that prices Tickets. The screen starts this afresh for another account or asset.
 */
export function useTicketAsset(
  funds: TicketFunds,
  asset: TicketActivityAsset,
  wanted: 'account' | 'all' = 'all',
) {
  const client = useQueryClient();
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  const account = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'account'),
    action: ACTION,
    read: ({ accessToken }) => fetchTicketTradingAccount(baseUrl, accessToken),
  });
  const market = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'market-snapshot'),
    action: ACTION,
    enabled: wanted === 'all' && asset === 'ticket',
    read: ({ accessToken }) => fetchTicketSnapshot(baseUrl, accessToken),
  });
  const activities = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'activities', asset, page),
    action: ACTION,
    enabled: wanted === 'all',
    read: ({ accessToken }) => fetchTicketAssetActivities(baseUrl, accessToken, asset, page),
  });
  const reads = [account, market, activities];
  // A form stays shut without the balance.
  useLookAgain(wanted === 'account' && account.enabled && !account.query.isSuccess, () =>
    account.query.refetch({ cancelRefetch: false, throwOnError: true }),
  );

  return {
    account: account.query,
    /** Stays so while a look is under way: what the page says of it must not come and go. */
    isAccountFailed: account.query.isFetched && !account.query.isSuccess,
    market: market.query,
    activities: activities.query,
    enabled: account.enabled,
    page,
    setPage,
    refresh: async () => {
      if (!account.enabled) return;
      // What was asked before a change must not arrive after it.
      for (const name of ['account', 'market-snapshot', 'activities']) {
        void client.cancelQueries({ queryKey: privateTicketKey(funds, name) });
      }
      await Promise.all(reads.map(({ refresh }) => refresh()));
    },
  };
}
