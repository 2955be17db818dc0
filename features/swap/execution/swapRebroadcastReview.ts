import type { SwapAction } from './swapOutcome';

/** What sending a journalled transaction again would do. */
export interface SwapRebroadcastReview {
  txHash: string;
  action: SwapAction;
  chainId: number;
  walletAddress: string;
  /** The least that the signed swap accepts, in base units; null for an approval. */
  minDstAmount: string | null;
  /** Only of a swap. */
  dstTokenAddress?: string;
  /** Milliseconds since the Unix epoch. */
  expiresAt: number;
}
