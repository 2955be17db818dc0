import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { deleteWallet } from '@/wallet/vault/walletRows';
import { resolveNextWalletSelectionAfterDelete } from './resolveNextWalletSelectionAfterDelete';

export async function deleteWalletAndReselect(deletedWalletId: string): Promise<void> {
  await deleteWallet(deletedWalletId);
  const { accounts: remainingAccounts } = await loadWalletCache();
  const { selectedWalletId } = getWalletSessionSnapshot();
  const { setSelectedAccount, clearSelectedWallet } = getWalletSessionActions();
  const next = resolveNextWalletSelectionAfterDelete({
    deletedWalletId,
    selectedWalletId,
    remainingAccounts,
  });
  if (next.kind === 'setSelectedAccount') {
    setSelectedAccount(next.walletId, next.accountId, next.network);
  }
  if (next.kind === 'clearSelectedWallet') clearSelectedWallet();
}
