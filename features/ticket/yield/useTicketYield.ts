import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { endOfBusinessDay } from '../shared/ticketClock';
import { privateTicketKey } from '../shared/ticketKeys';
import type { ContentLocale } from '../shared/useContentLocale';
import { useReadAgainAt } from '../shared/useReadAgainAt';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchTicketYieldPayouts, fetchTicketYieldStatus } from './ticketYieldClient';

const ACTION = 'yieldRead';

/**
 * The yield of the market's day and, unless only its status is wanted, one page of past payouts.
 * Both are read again at the day's snapshot and at its end. The screen starts this afresh for
 * another account.
 */
export function useTicketYield(
  funds: TicketFunds,
  locale: ContentLocale | null,
  wanted: 'status' | 'all' = 'all',
) {
  const { baseUrl } = funds;
  const [page, setPage] = useState(1);
  const status = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'yield', 'status', locale),
    action: ACTION,
    enabled: locale !== null,
    read: ({ accessToken }) =>
      fetchTicketYieldStatus(baseUrl, accessToken, locale as ContentLocale),
  });
  const history = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'yield', 'payouts', page),
    action: ACTION,
    enabled: locale !== null && wanted === 'all',
    read: ({ accessToken }) => fetchTicketYieldPayouts(baseUrl, accessToken, page),
  });
  /** A running read starts anew: it may have begun before the change that it is to show. */
  const refresh = async () => {
    const reads = [status, history].filter((read) => read.enabled);
    await Promise.all(reads.map(({ query }) => query.refetch()));
  };

  useReadAgainAt(
    status,
    ({ serverTime, snapshotAt, businessDay }) =>
      serverTime < snapshotAt ? snapshotAt : endOfBusinessDay(businessDay),
    refresh,
  );

  return {
    status: status.query,
    history: history.query,
    enabled: status.enabled,
    /** What is shown is being read again. */
    isRefreshing: [status, history].some(
      ({ enabled, query }) => enabled && query.isFetching && !query.isPending,
    ),
    refresh,
    page,
    setPage,
  };
}
