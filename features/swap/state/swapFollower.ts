import { resumeSwapTransaction } from '../execution/resumeSwapTransaction';
import type { SwapOutcome } from '../execution/swapOutcome';
import type { SwapScope } from '../execution/swapScope';
import { describeSwap, type SwapPair } from './activeSwap';
import { writeSentSwapRow } from './sentSwapRow';
import { settleSwap } from './settleSwap';
import { IDLE_SWAP, type ShownSwapOutcome, type SwapExecutionState } from './swapExecutionState';

/** What is published under another key than the shown one shows once that one is back. */
export type PublishSwap = (key: string, change: Partial<SwapExecutionState>) => void;

export interface SwapFollower {
  /** Shows an outcome, and brings a settled one into the history. */
  adopt: (scope: SwapScope, key: string, outcome: SwapOutcome | null) => Promise<void>;
  look: (scope: SwapScope, key: string) => Promise<SwapOutcome | null>;
  /** Whoever hasn't heard what became of the last swap may be making it again: it is shown first. */
  requireNoNews: (scope: SwapScope, key: string) => Promise<void>;
  /** For nobody who asked. */
  lookQuietly: (scope: SwapScope, key: string) => Promise<void>;
  /** The nonce is given for a transaction that has just been sent. */
  onRecord: (
    scope: SwapScope,
    key: string,
    pair: SwapPair,
    record: SwapOutcome,
    nonce: number | undefined,
  ) => void;
}

/** Follows swaps from their sending to their end. */
export function createSwapFollower(
  publish: PublishSwap,
  getShown: () => SwapExecutionState,
): SwapFollower {
  const adopt: SwapFollower['adopt'] = async (scope, key, outcome) => {
    const settled = outcome && (await settleSwap(scope, outcome, getShown().currentSwap));
    const state = chooseShown(outcome, getShown().state);
    publish(key, {
      state,
      hasLookFailed: false,
      ...(settled && { currentSwap: settled }),
      ...(outcome?.requiresRequote && { lastEnded: outcome.txHash }),
    });
  };

  const resume = async (scope: SwapScope) => {
    const outcome = await resumeSwapTransaction(scope);
    scope.requireCurrent();
    return outcome;
  };

  return {
    adopt,
    look: async (scope, key) => {
      const outcome = await resume(scope);
      await adopt(scope, key, outcome);
      return outcome;
    },
    requireNoNews: async (scope, key) => {
      const known = getShown().lastEnded;
      const outcome = await resume(scope);
      // Another look has told of it since the press.
      if (getShown().lastEnded !== known) throw new Error('SWAP_EARLIER_FOUND');
      // One that was told of before has only left its journal behind.
      if (!outcome?.txHash || outcome.txHash === known) return;
      const isSwapped = outcome.action === 'swap' && outcome.status === 'confirmed';
      if (outcome.requiresRequote && !isSwapped) return;
      await adopt(scope, key, outcome);
      throw new Error('SWAP_EARLIER_FOUND');
    },
    lookQuietly: async (scope, key) => {
      const outcome = await resume(scope);
      // Another look may have shown it meanwhile. And whoever isn't told that the last one went through
      // may be about to make it again.
      const isTold = isFollowed(getShown().state) || outcome?.status === 'confirmed';
      if (isTold) await adopt(scope, key, outcome);
      else if (outcome?.requiresRequote) {
        await settleSwap(scope, outcome, null);
        publish(key, { lastEnded: outcome.txHash });
      }
      // Only from here can the user send it again, or recover it.
      else if (outcome?.txHash && !getShown().busy) publish(key, { state: outcome });
    },
    onRecord: (scope, key, pair, record, nonce) => {
      const { action, txHash, requiresRequote } = record;
      if (action === 'swap' && txHash && nonce !== undefined) {
        const swap = describeSwap(txHash, pair);
        // The history tells of it even when the screen is gone.
        writeSentSwapRow(scope, swap, nonce);
        publish(key, { currentSwap: swap, state: record });
      } else if (action === 'swap' && requiresRequote) {
        void adopt(scope, key, record).catch(() => publish(key, { state: record }));
      } else {
        publish(key, { state: record });
      }
    },
  };
}

/** What has ended is no longer looked for: its journal is gone. */
function isFollowed(shown: ShownSwapOutcome): boolean {
  return shown.status !== 'idle' && shown.txHash !== undefined && !shown.requiresRequote;
}

function chooseShown(outcome: SwapOutcome | null, shown: ShownSwapOutcome): ShownSwapOutcome {
  if (!outcome) return IDLE_SWAP;
  const { action, status, requiresRequote } = outcome;
  // Nobody will ever know more of a swap that the node has forgotten.
  if (status === 'unknown' && requiresRequote) return IDLE_SWAP;
  const isApprovalShown = shown.status !== 'idle' && shown.action === 'approve';
  // A swap that failed before it was sent leaves its approval standing.
  return isApprovalShown && action === 'swap' && status === 'failed'
    ? { ...shown, status: 'confirmed', requiresRequote: true }
    : outcome;
}
