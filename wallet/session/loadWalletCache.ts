import { asc } from 'drizzle-orm';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { type WalletAccountRow, type WalletRow, walletAccounts, wallets } from '@/wallet/db/schema';

export interface LoadedWallets {
  wallets: WalletRow[];
  accounts: WalletAccountRow[];
}

/** Copies wallets and accounts into the cache; after a failure it keeps what it had. */
export async function loadWalletCache(): Promise<LoadedWallets> {
  const [walletRows, accounts] = await Promise.all([
    db.select().from(wallets).orderBy(asc(wallets.sort)),
    db.select().from(walletAccounts).orderBy(asc(walletAccounts.sort)),
  ]);
  useWalletCacheStore.getState().setWalletsAndAccounts(walletRows, accounts);
  return { wallets: walletRows, accounts };
}
