/*
 * Adds, replaces and removes the ways to unlock a wallet's master key, by PIN or by biometrics.
 * The key itself stays the same: a PIN stores a wrapped form in the wallet's ext, biometrics store
 * a secure item, and flags in ext record which ones exist. Biometrics can be unbound only while a
 * PIN is bound.
 */
import { eq } from 'drizzle-orm';
import { inTransaction } from '@/wallet/db/database';
import { wallets } from '@/wallet/db/schema';
import { wrapMasterKey } from './storage/pinWrap';
import {
  biometricKeyItem,
  removeBiometricKey,
  withBiometricKey,
  writeBiometricKey,
} from './storage/secureItems';
import { mergeWalletExt, patchWalletExt, readWalletExt } from './storage/walletExt';
import { decryptWalletSecretV2, unlockWithPin } from './unlockWallet';

/** Callers have just unlocked the master key; an earlier PIN is replaced. */
export async function bindPin(walletId: string, masterKey: string, pin: string): Promise<void> {
  const pinWrap = await wrapMasterKey(masterKey, pin);
  await patchWalletExt(walletId, { hasPin: true, ...pinWrap });
}

/**
 * The old PIN has to yield the master key first; if that rejects, bindPin isn't reached and the
 * old wrap stays.
 */
export async function changePin(walletId: string, oldPin: string, newPin: string): Promise<void> {
  await bindPin(walletId, await unlockWithPin(walletId, oldPin), newPin);
}

export async function bindBiometrics(walletId: string, masterKey: string): Promise<void> {
  const { hasBiometrics } = await readWalletExt(walletId);
  // The item may be the only way into the wallet, so nothing here may take it away again.
  if (hasBiometrics === true) return writeBiometricKey(walletId, masterKey);
  await withBiometricKey(walletId, masterKey, () =>
    patchWalletExt(walletId, { hasBiometrics: true }),
  );
}

/**
 * The checks run before anything is removed. A wallet without biometrics returns quietly, so a
 * repeated call does no harm, while one without a PIN is refused because it would lose its way in.
 */
export async function unbindBiometrics(walletId: string, masterKey: string): Promise<void> {
  const { securityVersion, hasBiometrics, hasPin } = await readWalletExt(walletId);
  if (securityVersion !== 'v2') throw new Error('NOT_V2_WALLET');
  if (hasBiometrics !== true) return;
  if (hasPin !== true) throw new Error('PIN_REQUIRED_BEFORE_UNBIND');
  // Proves the key: it is written back when the rows can't be changed.
  await decryptWalletSecretV2(walletId, masterKey);

  await removeBiometricKey(walletId);
  try {
    await forgetBiometrics(walletId);
  } catch (error) {
    // A failed write-back is swallowed so that the caller gets the error that stopped the row
    // change.
    await writeBiometricKey(walletId, masterKey).catch(() => undefined);
    throw error;
  }
}

async function forgetBiometrics(walletId: string): Promise<void> {
  await inTransaction(async (tx) => {
    const wallet = await tx
      .select({ item: wallets.secure_store_key })
      .from(wallets)
      .where(eq(wallets.id, walletId))
      .get();
    const ext = await mergeWalletExt(tx, walletId, { hasBiometrics: false });
    // The column is cleared only if it names the biometric item; a different item's name is kept.
    const keepsItem = wallet?.item && wallet.item !== biometricKeyItem(walletId);
    await tx
      .update(wallets)
      .set({ ext, secure_store_key: keepsItem ? wallet.item : null })
      .where(eq(wallets.id, walletId));
  });
}
