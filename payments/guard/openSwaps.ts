import type { Hex } from 'viem';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';

/** What the guard has to know of swaps; their journal is the swap feature's own. */
interface OpenSwaps {
  /** The hashes that may still be in flight for the address. */
  listPendingHashes: (scope: EvmRecoveryScope) => Promise<Hex[]>;
  /** Brings an ended swap into the history. Gives whether none is left open. */
  settleEnded: (scope: EvmRecoveryScope) => Promise<boolean>;
}

let openSwaps: OpenSwaps | null = null;

export function connectOpenSwaps(swaps: OpenSwaps): void {
  openSwaps = swaps;
}

export async function listSwapPendingHashes(scope: EvmRecoveryScope): Promise<Hex[]> {
  return requireOpenSwaps().listPendingHashes(scope);
}

export async function settleEndedSwap(scope: EvmRecoveryScope): Promise<boolean> {
  return requireOpenSwaps().settleEnded(scope);
}

/** A guard that knows nothing of swaps must not let a payment pass. */
function requireOpenSwaps(): OpenSwaps {
  if (!openSwaps) throw new Error('OPEN_SWAPS_NOT_CONNECTED');
  return openSwaps;
}
