export type SwapAction = 'approve' | 'reset-allowance' | 'swap';

/** What became of a swap's transaction, as far as the chain tells. */
export interface SwapOutcome {
  /** "pending": a node took it and no block holds it yet; "unknown": no verdict. */
  status: 'confirmed' | 'failed' | 'pending' | 'unknown';
  action?: SwapAction;
  /** The sent transaction, or the replacement that settled it. */
  txHash?: string;
  /** Nothing is in flight any more: the next swap starts from fresh terms. */
  requiresRequote: boolean;
  /** Only of a swap that a block holds. */
  receipt?: SwapExecutionReceipt;
}

/** What a confirmed swap's real amounts are worked out from. Whole numbers are decimal texts. */
export interface SwapExecutionReceipt {
  /** "0" when the receipt names none. */
  blockNumber: string;
  gasUsed?: string;
  effectiveGasPrice?: string;
  txValue: string;
  /** In seconds. */
  blockTimestamp?: number;
  /** The sender's coin balance before and after the block. */
  nativeBalanceBefore?: string;
  nativeBalanceAfter?: string;
  logs: readonly SwapReceiptLog[];
}

export interface SwapReceiptLog {
  address: string;
  topics: readonly string[];
  data: string;
}

/** The swap that it was for may still be to come. */
export function isMinedApproval({ action, status }: SwapOutcome): boolean {
  return action === 'approve' && status === 'confirmed';
}
