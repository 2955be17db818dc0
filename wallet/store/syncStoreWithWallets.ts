import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { chooseAccountNetwork } from '@/wallet/vault/accountNamespaces';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { useAppStore } from './appStore';

/**
 * Preferences can be lost while the wallets are still there, and the last wallet may have been
 * deleted: only the database knows whom to greet as a newcomer. Start-up calls it once it stands.
 */
export async function syncStoreWithWallets(): Promise<void> {
  const { hasHydrated, isInitWallet, setIsInitWallet } = useAppStore.getState();
  if (!hasHydrated) return;
  const walletIds = (await db.select({ id: wallets.id }).from(wallets)).map(({ id }) => id);
  const hasWallet = walletIds.length > 0;
  if (hasWallet === isInitWallet) return;
  if (!hasWallet) return setIsInitWallet(false);

  const accounts = await db.select().from(walletAccounts);
  const [account] = selectVisibleLogicalAccounts(
    accounts.filter(({ wallet_id }) => walletIds.includes(wallet_id)),
  );
  const { selectedNetwork, setSelectedAccount } = useAppStore.getState();
  if (account) {
    const network = chooseAccountNetwork(account, selectedNetwork);
    setSelectedAccount(account.wallet_id, account.id, network);
  }
  setIsInitWallet(true);
}
