/*
 * Reads the funds account and one page of orders or trades, and repeats both when the market's
 * time has moved. Each tab keeps its own page and filters. These are part of the key of the
 * records, so choosing another tab, page or filter leads to a read of its own. After an order or a
 * cancellation, reads under way are dropped before new ones begin.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type {
  TicketRecordSelection,
  TicketRecordTab,
  TicketTradingData,
} from '../shared/marketState';
import type { TicketOrder, TicketRecordPage, TicketTrade } from '../shared/orderRecords';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import {
  fetchTicketOrders,
  fetchTicketTrades,
  fetchTicketTradingAccount,
} from './ticketMarketClient';

type RecordPage = TicketRecordPage<TicketOrder> | TicketRecordPage<TicketTrade>;

const FRESH_MS = 10_000;
const LOOK_MS = 1000;
const FIRST_PAGE: TicketRecordSelection = { page: 1, side: 'all', type: 'all' };
/**
 * The tabs can share one object, since a selection is replaced and not modified.
 */
const FIRST_PAGES: Record<TicketRecordTab, TicketRecordSelection> = {
  current: FIRST_PAGE,
  positions: FIRST_PAGE,
  history: FIRST_PAGE,
  trades: FIRST_PAGE,
};

/**
 * The funds account and the records of the shown tab, read again whenever the market has moved. The
 * screen starts this afresh for another account.
 */
export function useTicketTradingData(
  funds: TicketFunds,
  marketEnabled: boolean,
  marketUpdatedAt: number,
): TicketTradingData {
  const client = useQueryClient();
  const { baseUrl } = funds;
  const [tab, setTab] = useState<TicketRecordTab>('current');
  const [selections, setSelections] = useState(FIRST_PAGES);
  const selection = selections[tab];
  // Changes the selection of the shown tab only; the others keep theirs for when the user comes
  // back.
  const select = (change: Partial<TicketRecordSelection>) =>
    setSelections({ ...selections, [tab]: { ...selection, ...change } });

  const account = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'account'),
    action: 'tradingAccount',
    enabled: marketEnabled,
    staleTime: FRESH_MS,
    read: ({ accessToken }) => fetchTicketTradingAccount(baseUrl, accessToken),
  });
  // The positions tab has no records to page through, so this read is off there.
  const records = useTicketRead<RecordPage>({
    funds,
    key: privateTicketKey(funds, 'records', tab, selection),
    action: 'tradingAccount',
    enabled: marketEnabled && tab !== 'positions',
    staleTime: FRESH_MS,
    read: ({ accessToken }) => {
      const { page, side, type } = selection;
      // Only orders are split into current and history; trades are asked for with 'all'.
      const view = tab === 'current' || tab === 'history' ? tab : 'all';
      const fetchPage = tab === 'trades' ? fetchTicketTrades : fetchTicketOrders;
      return fetchPage(baseUrl, accessToken, page, { view, side, type });
    },
  });

  const refresh = async () => {
    await Promise.all([account.refresh(), records.refresh()]);
  };
  /** What was asked before a change must not arrive after it. */
  const dropAnswersOnTheWay = () => {
    // Without `exact` a key matches by its beginning, so 'records' covers the reads of other tabs
    // and pages too.
    for (const name of ['account', 'records']) {
      void client.cancelQueries({ queryKey: privateTicketKey(funds, name) });
    }
  };
  useFollowMarket(account.enabled, marketUpdatedAt, refresh);

  return {
    account: toRead(account),
    records: toRead(records),
    refresh,
    refreshAfterMutation: () => {
      dropAnswersOnTheWay();
      return refresh();
    },
    refreshAfterCancellation: (orderNo) => {
      dropAnswersOnTheWay();
      // Takes the order out of the cached current pages at once, so it doesn't linger until the
      // refresh has answered. Pages without data are left alone.
      client.setQueriesData<TicketRecordPage<TicketOrder>>(
        { queryKey: privateTicketKey(funds, 'records', 'current') },
        (page) => page && { ...page, items: page.items.filter(({ id }) => id !== orderNo) },
      );
      return refresh();
    },
    tab,
    setTab,
    selection,
    setPage: (page) => select({ page }),
    // The old page number belonged to another list and might lie beyond the end of this one.
    setFilters: (filters) => select({ ...filters, page: 1 }),
  };
}

function toRead<Data>({ query, refresh }: ReturnType<typeof useTicketRead<Data>>) {
  const { data, isPending, isFetching, isError } = query;
  return { data, isPending, isFetching, isError, refetch: refresh };
}

/** At most one refresh at a time, and one more for whatever changed meanwhile. */
function useFollowMarket(
  enabled: boolean,
  marketUpdatedAt: number,
  refresh: () => Promise<void>,
): void {
  // The timer reads the latest time and callback through effect events, so a new render doesn't
  // restart it.
  const readUpdatedAt = useEffectEvent(() => marketUpdatedAt);
  const runRefresh = useEffectEvent(refresh);
  useEffect(() => {
    if (!enabled) return;
    // The first snapshot comes along with the first records.
    let seen = 0;
    // While a refresh runs, looks are skipped and `seen` stays put. Say the times are 500, 800,
    // 900, 950: 500 is only noted, 800 starts a refresh, and 900 and 950 arrive during it. The
    // next look finds 950 instead of 800 and refreshes once for both.
    let isRefreshing = false;
    const timer = setInterval(async () => {
      const updatedAt = readUpdatedAt();
      if (updatedAt === seen || isRefreshing) return;
      const isFirst = seen === 0;
      // Noted before the refresh, not after it, so a move in the meantime still shows up as a
      // difference.
      seen = updatedAt;
      if (isFirst) return;
      isRefreshing = true;
      await runRefresh();
      isRefreshing = false;
    }, LOOK_MS);
    return () => clearInterval(timer);
  }, [enabled]);
}
