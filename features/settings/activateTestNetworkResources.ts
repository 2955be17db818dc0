import { asc } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { db } from '@/wallet/db/database';
import { initDefaultAssetTokens } from '@/wallet/db/initDefaultAssetTokens';
import { ensureTestNetworkTokens } from '@/wallet/db/initDefaultTokens';
import { type WalletAccountRow, walletAccounts } from '@/wallet/db/schema';
import { loadAssetTokenCache, loadTokenCache } from '@/wallet/session/loadTokenCache';

/**
 * Adds what the app needs to show a test network, and gives all accounts. No account is created:
 * every test network shares the account of its main network.
 */
export async function activateTestNetworkResources(network: Network): Promise<WalletAccountRow[]> {
  await ensureTestNetworkTokens(network);
  await initDefaultAssetTokens();
  await Promise.all([loadTokenCache(), loadAssetTokenCache()]);
  return db.select().from(walletAccounts).orderBy(asc(walletAccounts.sort));
}
