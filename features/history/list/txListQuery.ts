import { createStore, type StoreApi } from 'zustand/vanilla';
import { supportsAccountTransactionHistory } from '@/config/networkFamilies';
import { invalidateGlobalTxListCache } from '@/payments/sent/globalTxListCache';
import { invalidateTokenTxListCache } from '@/payments/sent/tokenTxListCache';
import { subscribeTxListInvalidation } from '@/payments/sent/txListInvalidation';
import type { TxRecord } from '@/payments/sent/txRecord';
import {
  buildHistoryKey,
  fetchTokenTxListPage,
  fetchTxListPage,
  getTxListSnapshot,
  type HistoryScope,
} from '../pages/historyPages';
import { dropTwins, newestFirst, uniteById } from '../pages/txRows';

export interface TxListQueryState {
  /** The newest first. */
  data: readonly TxRecord[];
  /** The first page is on its way. */
  loading: boolean;
  loadingMore: boolean;
  hasMore: boolean;
  /** The last failure, or why the rows may not be all. */
  error: Error | null;
}

export interface TxListQuery {
  /** Names account, network, token and server: another one of these needs another query. */
  key: string;
  state: StoreApi<TxListQueryState>;
  /** Loads, and loads again after each change of a transaction. Gives a function that ends it. */
  open: () => () => void;
  /** Rows stay in sight meanwhile, unless they are to be discarded. */
  refetch: (discardSnapshots?: boolean) => Promise<void>;
  loadMore: () => Promise<void>;
}

const EMPTY: TxListQueryState = {
  data: [],
  loading: false,
  loadingMore: false,
  hasMore: false,
  error: null,
};

/** Without a scope, or on a network without any history, there is nothing to load. */
export function createTxListQuery(key: string, scope: HistoryScope | null): TxListQuery {
  const source = scope && supportsAccountTransactionHistory(scope.network) ? scope : null;
  const state = createStore<TxListQueryState>(() =>
    source ? { ...EMPTY, data: getTxListSnapshot(source)?.items ?? [], loading: true } : EMPTY,
  );
  let lastPage = 0;
  /** Only the newest load may change the state. */
  let generation = 0;

  function watchScope(watched: HistoryScope) {
    const own = generation;
    return () => own === generation && buildHistoryKey(watched) === key;
  }

  async function refetch(discardSnapshots = false) {
    if (!source) return;
    generation += 1;
    const isCurrent = watchScope(source);
    const held = discardSnapshots ? EMPTY : state.getState();
    if (discardSnapshots) {
      // Paging begins anew with a first page from the service; one from the cache may lead nowhere.
      invalidateGlobalTxListCache();
      invalidateTokenTxListCache();
    }
    state.setState({ ...held, loading: true, loadingMore: false, error: null });
    try {
      const { items, page, hasMore, warning } = await fetchPage(source, 1);
      if (!isCurrent()) return;
      lastPage = page;
      const data = warning
        ? newestFirst(dropTwins(uniteById(state.getState().data, items)))
        : items;
      state.setState({ ...EMPTY, data, hasMore, error: warning ?? null });
    } catch (failure) {
      if (!isCurrent()) return;
      state.setState({ loading: false, hasMore: false, error: toError(failure) });
    }
  }

  async function loadMore() {
    const { hasMore, loading, loadingMore } = state.getState();
    if (!source || !hasMore || loading || loadingMore) return;
    const isCurrent = watchScope(source);
    state.setState({ loadingMore: true, error: null });
    try {
      const { items, page, hasMore, warning } = await fetchPage(source, lastPage + 1);
      if (!isCurrent()) return;
      lastPage = page;
      const data = dropTwins(uniteById(state.getState().data, items));
      state.setState({ data, hasMore, loadingMore: false, error: warning ?? null });
    } catch (failure) {
      if (isCurrent()) state.setState({ loadingMore: false, error: toError(failure) });
    }
  }

  function open() {
    void refetch();
    const unsubscribe = subscribeTxListInvalidation((_revision, options) => {
      void refetch(options?.discardSnapshots);
    });
    return () => {
      generation += 1;
      unsubscribe();
    };
  }

  return { key, state, open, refetch, loadMore };
}

function fetchPage({ account, network, filter }: HistoryScope, page: number) {
  return filter
    ? fetchTokenTxListPage(account, network, filter, page)
    : fetchTxListPage(account, network, page);
}

function toError(failure: unknown): Error {
  return failure instanceof Error ? failure : new Error('History unavailable', { cause: failure });
}
