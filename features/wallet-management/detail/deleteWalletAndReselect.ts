/*
 * Deletes a wallet, then brings the selection in line with the wallets and accounts that are left.
 */
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { useAppStore } from '@/wallet/store/appStore';
import { deleteWallet } from '@/wallet/vault/walletRows';
import { resolveNextWalletSelectionAfterDelete } from './resolveNextWalletSelectionAfterDelete';

export async function deleteWalletAndReselect(deletedWalletId: string): Promise<void> {
  // The deletion comes first, so that the accounts loaded next can't offer one of the deleted
  // wallet as the new selection.
  await deleteWallet(deletedWalletId);
  const { wallets, accounts: remainingAccounts } = await loadWalletCache();
  // Read after both awaits, so a selection made in the meantime counts.
  const { selectedWalletId } = getWalletSessionSnapshot();
  const { setSelectedAccount, clearSelectedWallet } = getWalletSessionActions();
  const next = resolveNextWalletSelectionAfterDelete({
    deletedWalletId,
    selectedWalletId,
    remainingAccounts,
  });
  // A 'noop' matches neither branch and leaves the selection as it is.
  if (next.kind === 'setSelectedAccount') {
    setSelectedAccount(next.walletId, next.accountId, next.network);
  }
  if (next.kind === 'clearSelectedWallet') clearSelectedWallet();
  // Without a wallet the main screens lead to the welcome screen.
  if (wallets.length === 0) useAppStore.getState().setIsInitWallet(false);
}
