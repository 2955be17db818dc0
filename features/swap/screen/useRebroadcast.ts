import { useState } from 'react';
import type { SwapRebroadcastReview } from '../execution/swapRebroadcastReview';
import type { NativeSwapController } from '../state/nativeSwapController';
import { isAwaitingReceipt } from './pendingSwap';

interface HeldReview {
  /** The scope that it was read in. */
  key: string;
  review: SwapRebroadcastReview;
}

export interface Rebroadcast {
  /** Null once it no longer fits what the screen waits for. */
  review: SwapRebroadcastReview | null;
  ask: () => Promise<void>;
  close: () => void;
  confirm: () => void;
}

/** Sending the same signed transaction again, after a look at what that does. */
export function useRebroadcast(swap: NativeSwapController): Rebroadcast {
  const [held, setHeld] = useState<HeldReview | null>(null);
  const { state } = swap.execution;
  const isCurrent =
    held !== null &&
    held.key === swap.reviewScopeKey &&
    held.review.txHash === state.txHash &&
    isAwaitingReceipt(state);
  const review = isCurrent ? held.review : null;
  return {
    review,
    async ask() {
      const key = swap.reviewScopeKey;
      const read = await swap.readRebroadcastReview();
      if (read) setHeld({ key, review: read });
    },
    close: () => setHeld(null),
    confirm() {
      setHeld(null);
      if (review) void swap.rebroadcast(review.txHash);
    },
  };
}
