import type { Hex } from 'viem';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { barrierResolved } from './execution/barrier';
import * as journal from './execution/swapJournal';

/** The hash of a swap transaction that may still be in flight for the address: one or none. */
export function listSwapPendingHashes(scope: EvmRecoveryScope): Promise<Hex[]> {
  return journal.serialize(async () => {
    const barrier = await journal.barrier(scope);
    if (!barrier) return [];
    const isOver = await barrierResolved(scope, barrier).catch((error: unknown) => {
      scope.requireCurrent();
      // Only a broken record leaves the list incomplete; a node that can't be asked doesn't.
      if (error instanceof Error && error.message === 'SWAP_STORAGE_INVALID') throw error;
      return false;
    });
    return isOver ? [] : [barrier.txHash];
  });
}
