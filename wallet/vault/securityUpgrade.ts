/*
 * Decides which security version protects a wallet and which wallets still have upgrade work to
 * do. The wallet's `ext` is consulted first, and secure storage only where `ext` leaves the answer
 * open. One resolver serves both the single lookup and the list, so the two agree on a wallet's
 * state. Putting off the upgrade is a separate flag that influences neither.
 */
import type { WalletType } from '@/config/network';
import { secureStore } from '@/platform/secure-store/secureStore';
import type { JsonObject } from '@/wallet/db/columns';
import { db } from '@/wallet/db/database';
import { wallets } from '@/wallet/db/schema';
import { legacyWalletKeyItem } from './storage/secureItems';
import { patchWalletExt, readWalletExt } from './storage/walletExt';

/** "v2_cleanup_pending": upgraded, but keys of the older version still lie in secure storage. */
export type WalletSecurityState = 'v1' | 'v2' | 'v2_cleanup_pending' | 'unknown';

export interface PendingMigrationWallet {
  walletId: string;
  name: string;
  walletType: WalletType;
  status: 'v1' | 'v2_cleanup_pending';
}

export async function detectWalletSecurityVersion(walletId: string): Promise<WalletSecurityState> {
  return resolveSecurityState(walletId, await readWalletExt(walletId));
}

/**
 * A wallet without the flag, or without a row, counts as not deferred.
 */
export async function isWalletSecurityUpgradeDeferred(walletId: string): Promise<boolean> {
  return (await readWalletExt(walletId)).securityUpgradeDeferred === true;
}

export async function deferWalletSecurityUpgrade(walletId: string): Promise<void> {
  await patchWalletExt(walletId, { securityUpgradeDeferred: true });
}

export async function listPendingMigrationWallets(): Promise<PendingMigrationWallet[]> {
  const rows = await db
    .select({
      walletId: wallets.id,
      name: wallets.name,
      walletType: wallets.wallet_type,
      ext: wallets.ext,
    })
    .from(wallets);
  const pending: PendingMigrationWallet[] = [];
  for (const { ext, ...wallet } of rows) {
    // Rows bring their `ext` along, which saves a second database read per wallet. "unknown"
    // wallets are left out, as there is no old key to upgrade from.
    const status = await resolveSecurityState(wallet.walletId, ext);
    if (status === 'v1' || status === 'v2_cleanup_pending') pending.push({ ...wallet, status });
  }
  return pending;
}

async function resolveSecurityState(
  walletId: string,
  { securityVersion, legacyCleanupPending }: JsonObject,
): Promise<WalletSecurityState> {
  if (securityVersion === 'v1') return 'v1';
  if (securityVersion === 'v2' && legacyCleanupPending === true) return 'v2_cleanup_pending';
  // The first two cases are settled by `ext` alone and skip this read.
  const hasLegacyKey = (await secureStore.get(legacyWalletKeyItem(walletId))) !== null;
  // An old key that is still present means cleanup is due, even if the flag is missing.
  if (securityVersion === 'v2') return hasLegacyKey ? 'v2_cleanup_pending' : 'v2';
  // Without a recorded version the old key is the only evidence: present means "v1", absent
  // "unknown", which is also the answer for an id without a row.
  return hasLegacyKey ? 'v1' : 'unknown';
}
