import type { TxDraft } from '../sources/types';
import type { TxRecord } from '../txRecord';

/** Narrows an account's history to one token. */
export interface TokenTxListFilter {
  isNative: boolean;
  /** The zero address stands for a network's own coin. */
  contractAddress: string;
  localTokenId: string;
  assetId?: string;
  tokenSymbol: string;
  tokenDecimals: number;
}

export interface TxListPage {
  /** The newest first. */
  items: readonly TxRecord[];
  page: number;
  hasMore: boolean;
  /** Why rows may be missing. */
  warning?: Error;
}

/** What history services told, before it becomes rows. */
export interface HistoryDrafts {
  /** The transactions themselves and what they moved of the network's coin. */
  nativeDrafts: readonly TxDraft[];
  tokenDrafts: readonly TxDraft[];
}
