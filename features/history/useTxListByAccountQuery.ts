import type { Network } from '@/config/network';
import type { TxRow, WalletAccountRow } from '@/wallet/db/schema';

/** Narrows an account's history to one token. */
export interface TokenTxListFilter {
  isNative: boolean;
  contractAddress: string;
  localTokenId: string;
  tokenSymbol: string;
  tokenDecimals: number;
}

interface TxListQuery {
  /** Newest first. */
  data: readonly TxRow[];
  loading: boolean;
  loadingMore: boolean;
  hasMore: boolean;
  error: Error | null;
  refetch: (discardSnapshots?: boolean) => void;
  loadMore: () => void;
}

const UNAVAILABLE: TxListQuery = {
  data: [],
  loading: false,
  loadingMore: false,
  hasMore: false,
  error: new Error('HISTORY_UNAVAILABLE'),
  refetch: () => {},
  loadMore: () => {},
};

/** The history has no source yet: it says so, rather than that nothing was ever sent. */
export function useTxListByAccountQuery(
  _account: WalletAccountRow | undefined,
  _network: Network | undefined,
  _filter?: TokenTxListFilter,
): TxListQuery {
  return UNAVAILABLE;
}
