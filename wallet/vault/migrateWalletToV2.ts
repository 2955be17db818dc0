/*
 * Re-encrypts a password wallet and its accounts under a new random master key. The old secrets
 * are all opened in memory first, so a wrong password or a missing key stops the move before
 * anything is written. The master key is then protected by PIN or biometrics, the new ciphers are
 * swapped in, and the old keys are removed through deleteLegacyKeys.
 */
import { eq } from 'drizzle-orm';
import { secureStore } from '@/platform/secure-store/secureStore';
import { db, inTransaction } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { deriveLegacyKey, encryptRecord, openRecord, parseCipherRecord } from './cipherRecord';
import type { WalletProtection } from './createWalletV2';
import { generateMasterKey } from './keyCipher';
import { deleteLegacyKeys } from './legacyCleanup';
import { detectWalletSecurityVersion } from './securityUpgrade';
import { type PinWrap, wrapMasterKey } from './storage/pinWrap';
import {
  biometricKeyItem,
  legacyAccountKeyItem,
  legacyWalletKeyItem,
  withBiometricKey,
} from './storage/secureItems';
import { mergeWalletExt, type WalletExtChanges } from './storage/walletExt';

export interface MigrateWalletRequest {
  walletId: string;
  legacyPassword: string;
  security: WalletProtection;
}

/**
 * Plain secrets, held in memory only between opening the old ciphers and writing the new ones.
 */
interface LegacySecrets {
  secret: string;
  accounts: readonly { id: string; privateKey: string | null }[];
}

/**
 * Moves a wallet from the password version to the master-key version. The new key is safe under
 * its PIN or biometrics before any cipher changes, the ciphers change together, and the old keys go
 * last: a process that ends anywhere leaves a wallet that opens the old way or the new.
 */
export async function migrateWalletToV2(
  request: MigrateWalletRequest,
): Promise<{ walletId: string }> {
  const { walletId, security } = request;
  // Such a wallet already has its new ciphers, which the old password cannot open.
  // completeLegacyCleanup finishes it with the master key; a second move would make another key.
  if ((await detectWalletSecurityVersion(walletId)) === 'v2_cleanup_pending') {
    throw new Error('CLEANUP_PENDING_REQUIRES_V2_UNLOCK');
  }
  const secrets = await openLegacySecrets(request);
  const masterKey = generateMasterKey();
  if (security.type === 'pin') {
    // The wrap is stored by the same transaction as the ciphers, so neither can be there without
    // the other.
    const pinWrap = await wrapMasterKey(masterKey, security.pin);
    await replaceCiphers(walletId, secrets, masterKey, pinWrap);
  } else {
    // No wrap is passed, and that is how replaceCiphers knows to record biometrics.
    await withBiometricKey(walletId, masterKey, () => replaceCiphers(walletId, secrets, masterKey));
  }
  // Every account id is passed, also those without a private key. If a removal fails, this throws
  // although the wallet is already on the new version.
  await deleteLegacyKeys(
    walletId,
    secrets.accounts.map(({ id }) => id),
  );
  return { walletId };
}

async function openLegacySecrets(request: MigrateWalletRequest): Promise<LegacySecrets> {
  const { walletId, legacyPassword } = request;
  const wallet = await db.select().from(wallets).where(eq(wallets.id, walletId)).get();
  if (!wallet) throw new Error('WALLET_NOT_FOUND');
  const record = wallet.encrypted_secret;
  if (!record) throw new Error('WALLET_HAS_NO_SECRET');
  const walletKey = await secureStore.get(legacyWalletKeyItem(walletId));
  if (!walletKey) throw new Error('V1_SECURE_STORE_KEY_NOT_FOUND');
  const { key } = await deriveLegacyKey(legacyPassword, parseCipherRecord(record).salt);
  // The password is proven by deriving the key again from the record's salt and comparing it with
  // the stored one.
  if (key !== walletKey) throw new Error('WRONG_LEGACY_PASSWORD');
  const secret = await openRecord(record, walletKey, 'DECRYPT_WALLET_SECRET_FAILED');

  const accounts: { id: string; privateKey: string | null }[] = [];
  const rows = await db.select().from(walletAccounts).where(eq(walletAccounts.wallet_id, walletId));
  for (const { id, encrypted_private_key } of rows) {
    // One account that cannot be opened ends the whole move; skipping it would lose its key once
    // the old ones are deleted.
    accounts.push({ id, privateKey: await openAccountKey(id, encrypted_private_key) });
  }
  return { secret, accounts };
}

async function openAccountKey(id: string, record: string | null): Promise<string | null> {
  // An account without a cipher of its own is kept with null, so its id still reaches the
  // clean-up.
  if (!record) return null;
  const key = await secureStore.get(legacyAccountKeyItem(id));
  if (!key) throw new Error(`V1_ACCOUNT_KEY_NOT_FOUND:${id}`);
  return openRecord(record, key, `DECRYPT_ACCOUNT_FAILED:${id}`);
}

async function replaceCiphers(
  walletId: string,
  { secret, accounts }: LegacySecrets,
  masterKey: string,
  pinWrap?: PinWrap,
): Promise<void> {
  // All encryption is done before the transaction opens, which then holds nothing but database
  // writes.
  const encrypted_secret = await encryptRecord(secret, masterKey);
  const ciphers: { id: string; cipher: string }[] = [];
  for (const { id, privateKey } of accounts) {
    if (privateKey) ciphers.push({ id, cipher: await encryptRecord(privateKey, masterKey) });
  }
  // The wrap alone decides the kind of protection: with one, hasPin is true and hasBiometrics
  // false; without one it is the reverse, and the three PIN fields are undefined.
  const changes: WalletExtChanges = {
    securityVersion: 'v2',
    securityUpgradeDeferred: false,
    hasBiometrics: !pinWrap,
    hasPin: Boolean(pinWrap),
    pinSalt: pinWrap?.pinSalt,
    pinWrappedKey: pinWrap?.pinWrappedKey,
    pinKdfIterations: pinWrap?.pinKdfIterations,
  };
  await inTransaction(async (tx) => {
    // The merge goes through the same transaction, so the version mark and the ciphers change
    // together or not at all.
    const ext = await mergeWalletExt(tx, walletId, changes);
    // With a PIN the key lies wrapped in ext and the column is null; with biometrics the column
    // names the secure-store item.
    const secure_store_key = pinWrap ? null : biometricKeyItem(walletId);
    await tx
      .update(wallets)
      .set({ encrypted_secret, secure_store_key, ext })
      .where(eq(wallets.id, walletId));
    // If one of these updates fails, the wallet's row rolls back too, so no account is left under
    // a key that differs from its wallet's.
    for (const { id, cipher } of ciphers) {
      await tx
        .update(walletAccounts)
        .set({ encrypted_private_key: cipher })
        .where(eq(walletAccounts.id, id));
    }
  });
}
