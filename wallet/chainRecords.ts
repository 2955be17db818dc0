import type { TxStatus } from '@/config/network';

/** What every chain client answers when asked for a balance. */
export interface ChainBalance {
  /** Base units. */
  balance: bigint;
  decimals: number;
  /** The same amount as decimal text. */
  uiBalance: string;
}

/** How a transaction ended; a time-out has neither block nor fee. */
export interface ChainTxConfirmation {
  status: TxStatus;
  /** Block, ledger or slot. */
  blockNumber?: bigint;
  /** The fee paid, in base units of the chain's coin. */
  gasUsed?: bigint;
}
