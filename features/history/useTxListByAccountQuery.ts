import { useEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import type { Network } from '@/config/network';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { createTxListQuery } from './list/txListQuery';
import { buildHistoryKey } from './pages/historyPages';

/** An account's history on a network, page by page: of all its assets, or of one token. */
export function useTxListByAccountQuery(
  account: WalletAccountRow | undefined,
  network: Network | undefined,
  filter?: TokenTxListFilter,
) {
  const scope = account && network ? { account, network, filter } : null;
  // The server is part of the key and changes without a word, so the key is read for each drawing.
  const key = useSyncExternalStore(neverChanges, () => (scope ? buildHistoryKey(scope) : ''));
  const [query, setQuery] = useState(() => createTxListQuery(key, scope));
  if (query.key !== key) setQuery(createTxListQuery(key, scope));
  useEffect(() => query.open(), [query]);
  return { ...useStore(query.state), refetch: query.refetch, loadMore: query.loadMore };
}

const neverChanges = () => () => {};
