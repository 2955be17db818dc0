/*
 * Changes to wallet and account rows that need no key. Renames are single updates, and an unknown
 * id there changes nothing and raises no error.
 */
import { eq } from 'drizzle-orm';
import { db, inTransaction } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { mergeWalletExt } from './storage/walletExt';

export async function updateWalletName(walletId: string, name: string): Promise<void> {
  await db.update(wallets).set({ name }).where(eq(wallets.id, walletId));
}

export async function updateAccountName(accountId: string, name: string): Promise<void> {
  await db.update(walletAccounts).set({ name }).where(eq(walletAccounts.id, accountId));
}

export async function markWalletMnemonicBackedUp(walletId: string): Promise<void> {
  // Reading ext, merging the flag and writing it back share one transaction, so the other fields
  // in ext aren't overwritten with stale values.
  await inTransaction(async (tx) => {
    const ext = await mergeWalletExt(tx, walletId, { mnemonicBackedUp: true });
    const { changes } = await tx.update(wallets).set({ ext }).where(eq(wallets.id, walletId));
    if (changes === 0) throw new Error('WALLET_NOT_FOUND');
  });
}

/** Secure items stay: they open nothing without the rows. */
export async function deleteWallet(walletId: string): Promise<void> {
  // Both deletes succeed or fail together, which leaves no accounts behind without their wallet.
  await inTransaction(async (tx) => {
    await tx.delete(wallets).where(eq(wallets.id, walletId));
    await tx.delete(walletAccounts).where(eq(walletAccounts.wallet_id, walletId));
  });
}
