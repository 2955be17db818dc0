import { asc } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { initDefaultAssetTokens } from '@/wallet/db/initDefaultAssetTokens';
import { ensureTestNetworkTokens } from '@/wallet/db/initDefaultTokens';
import { assetTokens, tokens, type WalletAccountRow, walletAccounts } from '@/wallet/db/schema';

/**
 * Adds what the app needs to show a test network, and gives all accounts. No account is created:
 * every test network shares the account of its main network.
 */
export async function activateTestNetworkResources(network: Network): Promise<WalletAccountRow[]> {
  await ensureTestNetworkTokens(network);
  await initDefaultAssetTokens();
  const [tokenRows, assetTokenRows] = await Promise.all([
    db.select().from(tokens).orderBy(asc(tokens.sort)),
    db.select().from(assetTokens).orderBy(asc(assetTokens.sort)),
  ]);
  const cache = useWalletCacheStore.getState();
  cache.setTokens(tokenRows);
  cache.setAssetTokens(assetTokenRows);
  return db.select().from(walletAccounts).orderBy(asc(walletAccounts.sort));
}
