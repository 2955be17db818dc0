/*
 * Chooses the history service for a network and passes the request on. Alchemy is tried first,
 * then Routescan; of the remaining networks, those with QuickNode support read the indexed service
 * with Blockscout as a fallback, and the others read Blockscout directly. Both functions follow
 * the same order, so a network's coins and tokens come from the same services.
 */
import type { Network } from '@/config/network';
import { fetchAlchemyTokenTransactions, fetchAlchemyTransactions } from './alchemyHistory';
import { fetchBlockscoutTokenTransactions, fetchBlockscoutTransactions } from './blockscoutHistory';
import { withExplorerFallback } from './explorerFallback';
import { TX_HISTORY_PAGE_SIZE } from './historyPaging';
import {
  ROUTESCAN_HISTORY_NETWORKS,
  supportsAlchemyHistory,
  supportsQuickNodeHistory,
} from './historyRoutes';
import { fetchIndexedTokenTransactions, fetchIndexedTransactions } from './indexedHistory';
import { fetchRouteScanTokenTransactions, fetchRouteScanTransactions } from './routescanHistory';
import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from './types';

/** What an address of an EVM network did with its coins, told by the service that knows it. */
export async function fetchTransactionsByAddress(
  network: Network,
  address: string,
  page: number,
  perPage = TX_HISTORY_PAGE_SIZE,
): Promise<HistoryProviderPage<NativeQnTx>> {
  if (supportsAlchemyHistory(network)) {
    return fetchAlchemyTransactions(network, address, page, perPage);
  }
  if (ROUTESCAN_HISTORY_NETWORKS.has(network)) {
    return fetchRouteScanTransactions(network, address, page, perPage);
  }
  // Only a function at this point: no request goes out until it is called, directly or by the
  // fallback.
  const readExplorer = () => fetchBlockscoutTransactions(network, address, page, perPage);
  if (!supportsQuickNodeHistory(network)) return readExplorer();
  // The key names the list without its page, because one mark sends all later pages to the
  // explorer. The page size is included, since lists cut differently are paged separately.
  return withExplorerFallback(
    [network, address, 'native', perPage].join(':'),
    page,
    () => fetchIndexedTransactions({ network, address, page, perPage }),
    readExplorer,
  );
}

/** The transfers of one token from and to an address. */
export async function fetchWalletTokenTransactions(
  network: Network,
  address: string,
  tokenContract: string,
  page: number,
  perPage = TX_HISTORY_PAGE_SIZE,
): Promise<HistoryProviderPage<TokenQnTx>> {
  // Done here as well as in the services, so that different spellings of one contract share a
  // fallback mark.
  const contract = tokenContract.trim().toLowerCase();
  if (supportsAlchemyHistory(network)) {
    return fetchAlchemyTokenTransactions(network, address, contract, page, perPage);
  }
  if (ROUTESCAN_HISTORY_NETWORKS.has(network)) {
    return fetchRouteScanTokenTransactions(network, address, contract, page, perPage);
  }
  const readExplorer = () =>
    fetchBlockscoutTokenTransactions(network, address, contract, page, perPage);
  if (!supportsQuickNodeHistory(network)) return readExplorer();
  // The contract takes the place of 'native' in the key, so each token falls back on its own,
  // apart from the coin list.
  return withExplorerFallback(
    [network, address, contract, perPage].join(':'),
    page,
    () => fetchIndexedTokenTransactions({ network, address, page, perPage }, contract),
    readExplorer,
  );
}
