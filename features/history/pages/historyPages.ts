/*
 * Loads pages of an account's history, of a whole network or of one token, and adds this device's
 * own records to the first page. Both loaders run inside loadAndIndex, which notes the list
 * revision and the cache key at the start; rows from before a change are returned, but neither
 * cached nor indexed. Apart from Tron and the full list on Pi, a first page goes through a
 * snapshot, which serves while fresh and stands in when a load fails. Later pages come straight
 * from the remote lists and fail with them.
 */
import type { Network } from '@/config/network';
import { isPi, isTron } from '@/config/networkFamilies';
import {
  buildGlobalTxListCacheKey,
  getCachedGlobalTxList,
  getCachedGlobalTxListIfFresh,
  getGlobalTxListInflight,
  setCachedGlobalTxList,
  setGlobalTxListInflight,
} from '@/payments/sent/globalTxListCache';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import {
  buildTokenTxListCacheKey,
  getCachedTokenTxListIfFresh,
  getCachedTokenTxPage,
  setCachedTokenTxPage,
} from '@/payments/sent/tokenTxListCache';
import { indexTxListForDetail } from '@/payments/sent/txDetailIndex';
import { getTxListRevision } from '@/payments/sent/txListInvalidation';
import { MAX_CACHED_TX_ROWS, type TxListSnapshot } from '@/payments/sent/txListSnapshots';
import { clock } from '@/platform/clock/clock';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { TX_HISTORY_PAGE_SIZE } from '../sources/historyPaging';
import { fetchPiTxListPage } from '../sources/piTxHistory';
import { mergeLocalTxsIntoFirstPage } from './localRecords';
import { fetchTokenTxListPageUncached, fetchTxListPageUncached } from './remotePages';
import { dropTwins, newestFirst, uniteById } from './txRows';
import type { TxListPage } from './types';

/** Whose history, and of which token if not of all. */
export interface HistoryScope {
  account: WalletAccountRow;
  network: Network;
  filter?: TokenTxListFilter;
}

/** Whether nothing has changed since a load began; only then may its rows be kept. */
type IsCurrent = () => boolean;

/** One page of all that an account did on a network. */
export function fetchTxListPage(
  account: WalletAccountRow,
  network: Network,
  page: number,
): Promise<TxListPage> {
  const scope = { account, network };
  return loadAndIndex(scope, async (isCurrent) => {
    // No remote list is asked for Tron: the first page holds local records alone, and later ones
    // stay empty because the merge leaves them as they are.
    if (isTron(network)) return withLocalTxs(scope, { items: [], page, hasMore: false });
    // Pi keeps no snapshot here, so a failed load rejects and has no older rows to fall back on.
    if (isPi(network)) {
      return withLocalTxs(
        scope,
        await fetchPiTxListPage(account, network, page, TX_HISTORY_PAGE_SIZE),
      );
    }
    if (page > 1) return fetchTxListPageUncached(account, network, page);
    // However old, these rows serve twice: to fill up a partial page and to replace one that
    // failed.
    const known = getCachedGlobalTxList(account, network);
    // The cheapest source comes first: a fresh snapshot, then a load under way, then a new one.
    // Nothing is awaited between looking for a load and registering one, so two calls in a row
    // can't both start it.
    return completeFirstPage(
      scope,
      known,
      getCachedGlobalTxListIfFresh(account, network) ??
        getGlobalTxListInflight(account, network) ??
        loadGlobalFirstPage(account, network, known, isCurrent),
    );
  });
}

/** One page of what an account did with one token. */
export function fetchTokenTxListPage(
  account: WalletAccountRow,
  network: Network,
  filter: TokenTxListFilter,
  page: number,
): Promise<TxListPage> {
  const scope = { account, network, filter };
  return loadAndIndex(scope, async (isCurrent) => {
    if (isTron(network)) return withLocalTxs(scope, { items: [], page, hasMore: false });
    // A function and not a promise, so that no request starts when a fresh snapshot serves.
    const load = () => fetchTokenTxListPageUncached(account, network, filter, page);
    if (page > 1) return load();
    const known = getCachedTokenTxPage(account, network, filter);
    return completeFirstPage(
      scope,
      known,
      getCachedTokenTxListIfFresh(account, network, filter) ??
        loadSnapshot(load(), known, (snapshot) => {
          // Asked when the rows have arrived, since the change that matters may come during the
          // load.
          if (isCurrent()) setCachedTokenTxPage(account, network, filter, snapshot);
        }),
    );
  });
}

/** Names the server, too, which can change at any time. */
export function buildHistoryKey({ account, network, filter }: HistoryScope): string {
  return filter
    ? buildTokenTxListCacheKey(account, network, filter)
    : buildGlobalTxListCacheKey(account, network);
}

/** What was known of a list when it was last loaded, however long ago. */
export function getTxListSnapshot({
  account,
  network,
  filter,
}: HistoryScope): TxListSnapshot | null {
  return filter
    ? getCachedTokenTxPage(account, network, filter)
    : getCachedGlobalTxList(account, network);
}

async function loadAndIndex(
  scope: HistoryScope,
  load: (isCurrent: IsCurrent) => Promise<TxListPage>,
): Promise<TxListPage> {
  // Must come before the load: a boundary drawn after it would miss any change made meanwhile.
  const isCurrent = historyReadBoundary(scope);
  const page = await load(isCurrent);
  if (isCurrent()) indexTxListForDetail(page.items);
  return page;
}

/** A change of environment ends a load like a changed transaction. */
function historyReadBoundary(scope: HistoryScope): IsCurrent {
  // Built now and again at each check, because the same scope gives another key once the server
  // has changed.
  const key = buildHistoryKey(scope);
  const revision = getTxListRevision();
  return () => revision === getTxListRevision() && key === buildHistoryKey(scope);
}

/** Whoever asks for the same page meanwhile shares this load. */
function loadGlobalFirstPage(
  account: WalletAccountRow,
  network: Network,
  known: TxListSnapshot | null,
  isCurrent: IsCurrent,
): Promise<TxListSnapshot> {
  // Those who share this load don't decide whether it is kept; the boundary of the caller that
  // started it does.
  const load = loadSnapshot(fetchTxListPageUncached(account, network, 1), known, (snapshot) => {
    if (isCurrent()) setCachedGlobalTxList(account, network, snapshot);
  });
  setGlobalTxListInflight(account, network, load);
  return load;
}

async function loadSnapshot(
  load: Promise<TxListPage>,
  known: TxListSnapshot | null,
  save: (snapshot: TxListSnapshot) => void,
): Promise<TxListSnapshot> {
  // A rejection passes through here before anything is saved, so the older snapshot stays for the
  // fallback.
  const page = await load;
  // A warning marks a partial page: fetched rows 4 and 2 with known rows 3, 2 and 1 give 4, 3, 2,
  // 1. A complete page replaces the known rows, so that what a service no longer lists disappears.
  const items = page.warning ? mergeKnownHistory(page.items, known) : page.items;
  const snapshot = { ...page, items, fetchedAt: clock.now() };
  save(snapshot);
  return snapshot;
}

/** With what this device knows itself. When the load fails, that and the last known rows have to do. */
async function completeFirstPage(
  scope: HistoryScope,
  known: TxListSnapshot | null,
  load: TxListPage | Promise<TxListPage>,
): Promise<TxListPage> {
  try {
    // The outer await keeps a rejection of the merge inside this try; a bare return would carry it
    // past the catch.
    return await withLocalTxs(scope, await load);
  } catch (cause) {
    const warning =
      cause instanceof Error ? cause : new Error('History temporarily unavailable', { cause });
    const items = known?.items ?? [];
    // The known rows go through the merge again, as local records may have changed since; paging
    // ends here, since nothing was learned of what follows.
    const page = await withLocalTxs(scope, { items, page: 1, hasMore: false, warning });
    // Checked after the merge, so one local record is enough for a page. With nothing to show, the
    // caller gets the error and not an empty history.
    if (page.items.length === 0) throw warning;
    return page;
  }
}

function withLocalTxs({ account, network, filter }: HistoryScope, page: TxListPage) {
  return mergeLocalTxsIntoFirstPage(account, network, page, filter);
}

function mergeKnownHistory(
  items: TxListPage['items'],
  known: TxListSnapshot | null,
): TxListPage['items'] {
  const rows = dropTwins(uniteById(known?.items ?? [], items));
  // Sorting comes before the cut, so that the oldest rows are the ones to go.
  return newestFirst(rows).slice(0, MAX_CACHED_TX_ROWS);
}
