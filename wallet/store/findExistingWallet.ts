import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { isAccountCompatibleWithNetwork } from '@/wallet/vault/accountNamespaces';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { useAppStore } from './appStore';

/**
 * Preferences can be lost while the wallets are still there. Without this the app would greet their
 * owner as a newcomer. Start-up calls it once the database stands.
 */
export async function findExistingWallet(): Promise<void> {
  const { hasHydrated, isInitWallet } = useAppStore.getState();
  if (!hasHydrated || isInitWallet) return;
  const walletIds = (await db.select({ id: wallets.id }).from(wallets)).map(({ id }) => id);
  if (walletIds.length === 0) return;

  const accounts = await db.select().from(walletAccounts);
  const [account] = selectVisibleLogicalAccounts(
    accounts.filter(({ wallet_id }) => walletIds.includes(wallet_id)),
  );
  const { selectedNetwork, setSelectedAccount, setIsInitWallet } = useAppStore.getState();
  if (account) {
    const network =
      selectedNetwork && isAccountCompatibleWithNetwork(account, selectedNetwork)
        ? selectedNetwork
        : account.network;
    setSelectedAccount(account.wallet_id, account.id, network);
  }
  setIsInitWallet(true);
}
