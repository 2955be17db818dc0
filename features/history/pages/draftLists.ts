/*
 * Reads one page of a wallet's history from a service and turns its items into drafts. Both
 * readers fetch, map the items with the wallet's address, and end in describeList, which adds the
 * page number and whether another page follows.
 */
import type { Network } from '@/config/network';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { hasMorePages, TX_HISTORY_PAGE_SIZE } from '../sources/historyPaging';
import {
  fetchTransactionsByAddress,
  fetchWalletTokenTransactions,
} from '../sources/historyProvider';
import { mapNativeQnTxToDraft, mapTokenQnTxToDrafts, type TokenMeta } from '../sources/txDrafts';
import type { HistoryProviderPage, TxDraft } from '../sources/types';

/** One page of one list of a history service. */
export interface DraftList {
  drafts: readonly TxDraft[];
  page: number;
  hasMore: boolean;
  /** Why drafts may be missing. */
  warning?: Error;
}

export async function readNativeList(
  { address }: WalletAccountRow,
  network: Network,
  page: number,
): Promise<DraftList> {
  const list = await fetchTransactionsByAddress(network, address, page);
  // An item that maps to nothing is dropped, so a page can hold fewer drafts than items.
  const drafts = list.items.flatMap((tx) => mapNativeQnTxToDraft(tx, network, address) ?? []);
  return describeList(list, drafts, page);
}

export async function readTokenList(
  { address }: WalletAccountRow,
  network: Network,
  page: number,
  contract: string,
  meta: TokenMeta,
): Promise<DraftList> {
  const list = await fetchWalletTokenTransactions(network, address, contract, page);
  const drafts = list.items.flatMap((tx) =>
    mapTokenQnTxToDrafts(tx, network, address, list.fallbackContract, meta),
  );
  return describeList(list, drafts, page);
}

function describeList(
  list: HistoryProviderPage<unknown>,
  drafts: readonly TxDraft[],
  asked: number,
): DraftList {
  // A page number that is absent or 0 gives way to the one asked for.
  const page = list.page || asked;
  // Counts the service's items, not the drafts: dropped items would make a full page look short.
  const hasMore = hasMorePages(page, list.totalPages, list.items.length, TX_HISTORY_PAGE_SIZE);
  return { drafts, page, hasMore, warning: list.warning };
}
