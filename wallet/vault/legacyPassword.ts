/*
 * Checks the password of a wallet or a single account of the password version, and can hand out
 * the secret it protects. Both checks read a cipher record from the database and the matching key
 * from the secure store, then meet in checkPassword. Recovery takes the other way round: it needs
 * no password, because the stored key opens the record directly.
 */
import { eq } from 'drizzle-orm';
import { secureStore } from '@/platform/secure-store/secureStore';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { decryptRecord, deriveLegacyKey, parseCipherRecord } from './cipherRecord';
import { legacyAccountKeyItem, legacyWalletKeyItem } from './storage/secureItems';
import { isWalletSecureV2 } from './walletSecurity';

export interface PasswordCheck {
  success: boolean;
  /** Only when it was asked for and the password is right. */
  secret: string | null;
}

interface PasswordInput {
  password: string;
  returnSecret?: boolean;
}

export async function validateWalletPassword({
  walletId,
  ...input
}: PasswordInput & { walletId: string }): Promise<PasswordCheck> {
  const record = await readWalletRecord(walletId);
  return checkPassword(record, legacyWalletKeyItem(walletId), input);
}

export async function validateAccountPassword({
  accountId,
  ...input
}: PasswordInput & { accountId: string }): Promise<PasswordCheck> {
  const account = await db
    .select({ record: walletAccounts.encrypted_private_key })
    .from(walletAccounts)
    .where(eq(walletAccounts.id, accountId))
    .get();
  return checkPassword(account?.record, legacyAccountKeyItem(accountId), input);
}

/** For people who no longer know the password of a wallet that must be upgraded. */
export async function recoverLegacyWalletSecret(walletId: string): Promise<string> {
  // A wallet already on the newer version gets no key here, so it ends in the same error as one
  // whose key or record is missing.
  const key = (await isWalletSecureV2(walletId))
    ? null
    : await secureStore.get(legacyWalletKeyItem(walletId));
  const record = key && (await readWalletRecord(walletId));
  if (!key || !record) throw new Error('LEGACY_RECOVERY_NOT_AVAILABLE');
  return decryptRecord(record, key);
}

async function readWalletRecord(walletId: string): Promise<string | null | undefined> {
  const wallet = await db
    .select({ record: wallets.encrypted_secret })
    .from(wallets)
    .where(eq(wallets.id, walletId))
    .get();
  return wallet?.record;
}

async function checkPassword(
  record: string | null | undefined,
  item: string,
  { password, returnSecret = false }: PasswordInput,
): Promise<PasswordCheck> {
  // An unknown wallet or account, one without a cipher and an empty password all count as a failed
  // check, not as an error.
  if (!record || !password) return { success: false, secret: null };
  const storedKey = await secureStore.get(item);
  // The salt comes from the record, so the right password leads to the same key as when the record
  // was made.
  const { key } = await deriveLegacyKey(password, parseCipherRecord(record).salt);
  // A key that is missing from the store matches no derived key, so the check simply fails.
  const success = key === storedKey;
  return { success, secret: success && returnSecret ? await decryptRecord(record, key) : null };
}
