/*
 * Works out what becomes of the selection after a deletion, and leaves it to the caller to apply
 * it.
 */
import type { WalletAccountRow } from '@/wallet/db/schema';
import {
  type NextSelection,
  resolveNextSelectionAfterDelete,
} from '@/wallet/session/resolveSelectionCorrection';

export type NextWalletSelection =
  | { kind: 'noop' }
  | ({ kind: 'setSelectedAccount' } & NextSelection)
  | { kind: 'clearSelectedWallet' };

/** Deleting the selected wallet selects an account that can be used, of whichever wallet. */
export function resolveNextWalletSelectionAfterDelete(input: {
  deletedWalletId: string;
  selectedWalletId: string | undefined;
  remainingAccounts: readonly WalletAccountRow[];
}): NextWalletSelection {
  // With no wallet selected this also ends in 'noop', since undefined never equals the deleted id.
  if (input.selectedWalletId !== input.deletedWalletId) return { kind: 'noop' };
  const next = resolveNextSelectionAfterDelete(input);
  return next ? { kind: 'setSelectedAccount', ...next } : { kind: 'clearSelectedWallet' };
}
