import type { TxRecord } from '@/payments/sent/txRecord';
import type { TxDraft } from '../sources/types';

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
