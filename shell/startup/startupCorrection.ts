import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { resolveSelectionCorrection } from '@/wallet/session/resolveSelectionCorrection';
import { getWalletSessionActions, getWalletSessionSnapshot } from '@/wallet/session/walletSession';

/**
 * Loads the wallets and mends a selection whose rows are gone. Gives the address of the account
 * that is selected then, if it has one.
 */
export async function runStartupCorrection(): Promise<string | undefined> {
  const { wallets, accounts } = await loadWalletCache();
  // Read after the wait: a wallet that was created meanwhile has just selected its account.
  const selection = getWalletSessionSnapshot();
  const correction = resolveSelectionCorrection({ ...selection, wallets, accounts });
  const { setSelectedAccount, clearSelectedWallet } = getWalletSessionActions();
  let accountId = selection.selectedAccountId;
  if (correction.kind === 'clear') {
    clearSelectedWallet();
    return undefined;
  }
  if (correction.kind === 'setSelectedAccount') {
    accountId = correction.accountId;
    setSelectedAccount(correction.walletId, accountId, correction.network);
  }
  return accounts.find(({ id }) => id === accountId)?.address?.trim() || undefined;
}
