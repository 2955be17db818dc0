import { eq } from 'drizzle-orm';
import type { JsonObject } from '@/wallet/db/columns';
import type { Database } from '@/wallet/db/createDatabase';
import { db, inTransaction } from '@/wallet/db/database';
import { wallets } from '@/wallet/db/schema';

/** What the key vault keeps in a wallet's `ext`. */
interface WalletSecurityExt {
  securityVersion: 'v2';
  hasPin: boolean;
  hasBiometrics: boolean;
  pinSalt: string;
  pinWrappedKey: string;
  pinKdfIterations: number;
  mnemonicBackedUp: boolean;
  securityUpgradeDeferred: boolean;
  legacyCleanupPending: boolean;
}

/** An undefined member is removed. */
export type WalletExtChanges = Partial<WalletSecurityExt>;

/** A wallet without a row reads as an empty object. */
export async function readWalletExt(walletId: string, from: Database = db): Promise<JsonObject> {
  const row = await from
    .select({ ext: wallets.ext })
    .from(wallets)
    .where(eq(wallets.id, walletId))
    .get();
  return row?.ext ?? {};
}

export async function mergeWalletExt(
  tx: Database,
  walletId: string,
  changes: WalletExtChanges,
): Promise<JsonObject> {
  return { ...(await readWalletExt(walletId, tx)), ...changes };
}

/** Read and written in one transaction: a write in between would erase the wrapped key. */
export async function patchWalletExt(walletId: string, changes: WalletExtChanges): Promise<void> {
  await inTransaction(async (tx) => {
    const ext = await mergeWalletExt(tx, walletId, changes);
    await tx.update(wallets).set({ ext }).where(eq(wallets.id, walletId));
  });
}
