/*
 * Stores one account row with its private key encrypted, in either of two ways. Accounts of
 * security version 2 are sealed with the wallet's master key, so the row is all there is to write.
 * Older accounts get a key of their own, derived from the password and kept in secure storage
 * under the account's id.
 */
import { secureStore } from '@/platform/secure-store/secureStore';
import { db } from '@/wallet/db/database';
import { newId } from '@/wallet/db/newId';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { type WalletAccountRow, walletAccounts } from '@/wallet/db/schema';
import { encryptLegacyRecord, encryptRecord } from './cipherRecord';
import { legacyAccountKeyItem } from './storage/secureItems';

/**
 * What the caller decides; id, creation time and the encrypted key are added when the account is
 * sealed or stored.
 */
export type AccountFields = Omit<WalletAccountRow, 'id' | 'created_at' | 'encrypted_private_key'>;

export interface NewAccount {
  privateKey: string;
  fields: AccountFields;
}

/** The row of a master-key account, not yet stored. */
export async function sealAccount(
  { privateKey, fields }: NewAccount,
  masterKey: string,
): Promise<WalletAccountRow> {
  const encrypted_private_key = await encryptRecord(privateKey, masterKey);
  return { ...fields, id: newId(), created_at: nowTimestamp(), encrypted_private_key };
}

export async function createAccountV2(account: NewAccount, masterKey: string): Promise<string> {
  const row = await sealAccount(account, masterKey);
  await db.insert(walletAccounts).values(row);
  return row.id;
}

/** An account of the older security version: its key is opened by an item of its own. */
export async function createAccount(
  { privateKey, fields }: NewAccount,
  password: string,
): Promise<string> {
  const id = newId();
  const { record, key } = await encryptLegacyRecord(privateKey, password);
  // The key goes in before the row, so that no row exists whose key was never saved.
  await secureStore.set(legacyAccountKeyItem(id), key);
  try {
    await db
      .insert(walletAccounts)
      .values({ ...fields, id, created_at: nowTimestamp(), encrypted_private_key: record });
  } catch (error) {
    // Takes back the key of a row that was not stored. A failure here is swallowed so that the
    // caller sees the database error.
    await secureStore.remove(legacyAccountKeyItem(id)).catch(() => undefined);
    throw error;
  }
  return id;
}
