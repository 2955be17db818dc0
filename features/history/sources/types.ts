import type { TxRecord } from '@/payments/sent/txRecord';

export type HistorySource = 'alchemy' | 'blockscout' | 'routescan';

/** One transaction as a history service tells it. Amounts are in the smallest unit. */
export interface NativeQnTx {
  source?: HistorySource;
  transactionHash: string;
  blockNumber: string;
  blockTimestamp: string;
  transactionIndex: number;
  fromAddress: string;
  /** Empty when the transaction created a contract. */
  toAddress: string;
  /** The contract that the transaction created. */
  contractAddress?: string;
  value: string;
  /** "success", "failed" or "pending", in any letter case. */
  status: string;
}

/** One transfer of a token. Only the wallet-core page names a second token, the one received. */
export interface TokenQnTx {
  source?: HistorySource;
  transactionHash: string;
  blockNumber: string;
  timestamp: string;
  fromAddress: string;
  toAddress: string;
  /** The wallet-core page may not know it. */
  logIndex?: number;
  sentTokenContractAddress: string;
  sentAmount: string;
  receivedTokenContractAddress?: string;
  receivedAmount?: string;
  type?: 'ERC20';
}

export interface HistoryProviderPage<Item> {
  /** The newest first. */
  items: Item[];
  page: number;
  /** `page + 1` when there is more, as few services know the whole count. */
  totalPages: number;
  totalItems: number;
  /** Why the page is incomplete, though usable. */
  warning?: Error;
  /** On token pages: the contract that was asked for, in lower case. */
  fallbackContract?: string;
}

export type TxDirection = 'incoming' | 'outgoing' | 'self' | 'contract';

/**
 * A remote transaction on its way to becoming a row of the history list. Its value is in the smallest
 * unit on EVM chains and in whole coins on Pi.
 */
export interface TxDraft
  extends Omit<
    TxRecord,
    'id' | 'wallet_id' | 'wallet_account_id' | 'created_at' | 'block_timestamp'
  > {
  /** In seconds. */
  block_timestamp: number;
}
