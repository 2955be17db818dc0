/*
 * Removes the password version's keys from the secure store once a wallet's ciphers open with its
 * master key. completeLegacyCleanup resumes a removal that broke off and checks the ciphers first,
 * while deleteLegacyKeys does the removing and relies on its caller for that proof. A key that
 * cannot be removed leaves a pending mark in the wallet's ext and ends the run with an error, so a
 * later run can take it up again.
 */
import { eq } from 'drizzle-orm';
import { secureStore } from '@/platform/secure-store/secureStore';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { openRecord } from './cipherRecord';
import { detectWalletSecurityVersion } from './securityUpgrade';
import { legacyAccountKeyItem, legacyWalletKeyItem } from './storage/secureItems';
import { patchWalletExt, readWalletExt } from './storage/walletExt';

/** Ends an upgrade whose last step was interrupted. */
export async function completeLegacyCleanup({
  walletId,
  masterKey,
}: {
  walletId: string;
  masterKey: string;
}): Promise<{ walletId: string }> {
  if ((await detectWalletSecurityVersion(walletId)) !== 'v2_cleanup_pending') {
    throw new Error('NOT_CLEANUP_PENDING');
  }
  const wallet = await db.select().from(wallets).where(eq(wallets.id, walletId)).get();
  if (!wallet?.encrypted_secret) throw new Error('WALLET_HAS_NO_SECRET');
  // Opened only to prove the master key; the secret itself is dropped.
  await openRecord(wallet.encrypted_secret, masterKey, 'INVALID_MASTER_KEY');

  const accounts = await db
    .select()
    .from(walletAccounts)
    .where(eq(walletAccounts.wallet_id, walletId));
  // Every cipher is proven before the first old key goes.
  for (const { id, encrypted_private_key } of accounts) {
    // An account without a cipher of its own has nothing to prove, yet its old key is still
    // removed below.
    if (!encrypted_private_key) continue;
    await openRecord(encrypted_private_key, masterKey, `ACCOUNT_CIPHER_NOT_V2:${id}`);
  }
  await deleteLegacyKeys(
    walletId,
    accounts.map(({ id }) => id),
  );
  return { walletId };
}

/** The wallet's own item goes last: while it exists, the clean-up counts as unfinished. */
export async function deleteLegacyKeys(
  walletId: string,
  accountIds: readonly string[],
): Promise<void> {
  for (const id of accountIds) {
    // The first failure throws and ends the loop, so the wallet's own item stays in place.
    await deleteOrMarkPending(walletId, legacyAccountKeyItem(id), {
      deleteFailed: `DELETE_LEGACY_ACCOUNT_KEY_FAILED:${id}`,
      markFailed: `MARK_CLEANUP_PENDING_FAILED_AFTER_ACCOUNT_KEY_DELETE:${id}`,
    });
  }
  // The mark is cleared before the last removal; should that one fail, deleteOrMarkPending sets it
  // again.
  if ((await readWalletExt(walletId)).legacyCleanupPending === true) {
    await patchWalletExt(walletId, { legacyCleanupPending: false }).catch(() => {
      throw new Error('CLEAR_CLEANUP_PENDING_FAILED');
    });
  }
  await deleteOrMarkPending(walletId, legacyWalletKeyItem(walletId), {
    deleteFailed: 'DELETE_LEGACY_HD_KEY_FAILED',
    markFailed: 'MARK_CLEANUP_PENDING_FAILED_AFTER_HD_KEY_DELETE',
  });
}

async function deleteOrMarkPending(
  walletId: string,
  item: string,
  codes: { deleteFailed: string; markFailed: string },
): Promise<void> {
  try {
    await secureStore.remove(item);
  } catch {
    // Both ways out throw. The code tells whether the mark was stored or whether that failed as
    // well.
    await patchWalletExt(walletId, { legacyCleanupPending: true }).catch(() => {
      throw new Error(codes.markFailed);
    });
    throw new Error(codes.deleteFailed);
  }
}
