/*
 * Turns a PIN or a biometric check into the master key, and the master key into readable secrets.
 * Unlocking comes first: both decrypting functions take the key from the caller, and nothing here
 * keeps it between calls. The same key opens the wallet's secret and its accounts' private keys.
 */
import { eq } from 'drizzle-orm';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { decryptRecord } from './cipherRecord';
import { unwrapMasterKey } from './storage/pinWrap';
import { readBiometricKey } from './storage/secureItems';
import { readWalletExt } from './storage/walletExt';

/** Gives the master key. A wrong PIN fails with "WRONG_PIN"; callers count the attempts. */
export async function unlockWithPin(walletId: string, pin: string): Promise<string> {
  // An unknown wallet reads as an empty `ext` and therefore fails with "PIN_NOT_CONFIGURED", not
  // "WRONG_PIN".
  return unwrapMasterKey(await readWalletExt(walletId), pin);
}

/** Asks for the biometric check; null when the wallet has no key behind it. */
export function unlockWithBiometrics(walletId: string): Promise<string | null> {
  return readBiometricKey(walletId);
}

export async function decryptWalletSecretV2(walletId: string, masterKey: string): Promise<string> {
  const wallet = await db
    .select({ record: wallets.encrypted_secret })
    .from(wallets)
    .where(eq(wallets.id, walletId))
    .get();
  // A missing row and a row without a record fail alike.
  if (!wallet?.record) throw new Error('Wallet not found or has no secret');
  return decryptRecord(wallet.record, masterKey);
}

export async function decryptAccountPrivateKeyV2(
  accountId: string,
  masterKey: string,
): Promise<string> {
  const account = await db
    .select({ record: walletAccounts.encrypted_private_key })
    .from(walletAccounts)
    .where(eq(walletAccounts.id, accountId))
    .get();
  // As above, an account stored without a private key is reported like one that does not exist.
  if (!account?.record) throw new Error('Account not found or has no private key');
  return decryptRecord(account.record, masterKey);
}
