/*
 * Ties a screen to an order history of its own. After each render the current need goes to the
 * history, and the returned state is derived from its store's snapshot. The snapshot can lag a
 * render behind the need, so its page, phase and error are used only where owner and group fit.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import type { UCardOrderGroup } from '../api/orderRequests';
import type { UCardOrder } from '../records/order';
import { createOrderHistory } from './createOrderHistory';
import { countsOf, ordersOfGroup, servesGroup, type UCardOrderCounts } from './orderGroups';

interface UCardOrderHistoryOptions {
  enabled: boolean;
  /** Only reserved cards are shown. */
  cardsOnly?: boolean;
  /** Only the number of open orders is shown. */
  badgeOnly?: boolean;
}

/** One group of the holder's orders, page by page. */
export interface UCardOrderHistoryState {
  group: UCardOrderGroup;
  selectGroup: (group: UCardOrderGroup) => void;
  items: UCardOrder[];
  counts?: UCardOrderCounts;
  serverTime?: string;
  loading: boolean;
  loadingMore: boolean;
  /** A failure code. */
  error: string | null;
  hasMore: boolean;
  loadMore: () => void;
  refresh: () => void;
}

export function useUCardOrderHistory(
  funds: TicketFunds,
  { enabled, cardsOnly = false, badgeOnly = false }: UCardOrderHistoryOptions,
): UCardOrderHistoryState {
  const { baseUrl, scopeKey, session } = funds;
  // Leaves out the access token, so a renewed token reloads the orders through `owner` but keeps
  // the chosen tab.
  const ownerText = JSON.stringify([baseUrl, scopeKey, session?.userId]);
  const owner = JSON.stringify([ownerText, session?.accessToken]);
  const [chosen, setChosen] = useState<{ ownerText: string; group: UCardOrderGroup }>();
  // A choice made under another owner is ignored, which falls back to "active".
  const chosenGroup = chosen?.ownerText === ownerText ? chosen.group : 'active';
  const group = cardsOnly ? 'reserved' : badgeOnly ? 'active' : chosenGroup;
  const isReadable = useIsAppActive() && enabled && Boolean(session?.accessToken);

  // React calls the function once per mount, so the store outlives renders.
  const [history] = useState(createOrderHistory);
  // Runs after every render on purpose: follow gets the latest funds and returns early if nothing
  // else changed.
  useEffect(() => {
    history.follow({ owner, group, isReadable, badgeOnly, funds });
  });
  useEffect(() => history.stop, [history]);

  const snapshot = useStore(history.store);
  const isOwn = snapshot.owner === owner;
  const held = isOwn ? snapshot.page : null;
  // Counts come from `held`, rows from `page`: while another group loads, the old page still
  // supplies the counts but no rows.
  const page = held && servesGroup(held, group) ? held : null;
  const isOfGroup = isOwn && snapshot.group === group;
  const phase = isOfGroup ? snapshot.phase : 'idle';
  // All pages are read but some orders may be missing. This is reported as a failure, and with no
  // next page the retry reads from page 1.
  const isIncomplete = page?.mode === 'legacy' && page.nextPage === null && page.overlapping;
  const loadError = isOfGroup ? snapshot.error : null;
  return {
    group,
    selectGroup: (next) => {
      if (!cardsOnly && !badgeOnly) setChosen({ ownerText, group: next });
    },
    items: page ? ordersOfGroup(page, group) : [],
    counts: held ? countsOf(held) : undefined,
    serverTime: page?.serverTime,
    loading: isReadable && (phase === 'first' || (!page && !loadError)),
    loadingMore: isReadable && phase === 'more',
    error: loadError ?? (isIncomplete ? 'UCARD_REQUEST_FAILED' : null),
    hasMore: Boolean(page?.nextPage),
    loadMore: history.loadMore,
    refresh: history.refresh,
  };
}
