/*
 * Writes the default tokens and the history migration to the database first, then reads both token
 * tables and puts the rows into the bootstrap store.
 */
import { db } from '@/wallet/db/database';
import { initDefaultAssetTokens } from '@/wallet/db/initDefaultAssetTokens';
import { ensureTestNetworkTokens, initDefaultTokens } from '@/wallet/db/initDefaultTokens';
import { runHistoryMigrationV1 } from '@/wallet/db/runHistoryMigrationV1';
import { assetTokens, tokens } from '@/wallet/db/schema';
import {
  getBootstrapEnabledTestNetworks,
  setBootstrapAssetTokens,
  setBootstrapTokens,
} from '@/wallet/store/bootstrap';

/** Brings the token catalogue up to date and hands it to the screens. Safe to repeat. */
export async function seedWalletCache(): Promise<void> {
  await initDefaultTokens();
  for (const network of getBootstrapEnabledTestNetworks()) await ensureTestNetworkTokens(network);
  await initDefaultAssetTokens();
  await runHistoryMigrationV1();
  // Read only after all the steps above, or the screens would get the catalogue as it was before
  // them. Both lists come in their sort order.
  const [tokenRows, assetTokenRows] = await Promise.all([
    db.select().from(tokens).orderBy(tokens.sort),
    db.select().from(assetTokens).orderBy(assetTokens.sort),
  ]);
  setBootstrapTokens(tokenRows);
  setBootstrapAssetTokens(assetTokenRows);
}
