import { connectOpenSwaps } from '@/payments/guard/openSwaps';

/** Payments wait for open swaps, too; the code of these loads with the first question. */
export function connectSwapsToGuard(): void {
  connectOpenSwaps({
    listPendingHashes: async (scope) => {
      const { listSwapPendingHashes } = await import('@/features/swap/listSwapPendingHashes');
      return listSwapPendingHashes(scope);
    },
    settleEnded: async (scope) => {
      const { settleEndedSwap } = await import('@/features/swap/settleEndedSwap');
      return settleEndedSwap(scope);
    },
  });
}
