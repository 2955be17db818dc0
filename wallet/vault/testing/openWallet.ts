/*
 * Opens a stored wallet completely, so that tests can compare its secret and private keys before
 * and after an operation. The security version picks the path: the password checks for an old
 * wallet, or a master key from PIN or biometrics for a new one. Both paths end in `openAll`, which
 * gives them the same result shape.
 */
import { eq } from 'drizzle-orm';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { validateAccountPassword, validateWalletPassword } from '../legacyPassword';
import {
  decryptAccountPrivateKeyV2,
  decryptWalletSecretV2,
  unlockWithBiometrics,
  unlockWithPin,
} from '../unlockWallet';
import { getWalletSecurityInfo } from '../walletSecurity';

export interface OpenedWallet {
  secret: string;
  /** Private keys by address. */
  keys: Record<string, string>;
}

/** For tests: everything a wallet holds, opened by whichever credential its version asks for. */
export async function openWallet(
  walletId: string,
  credentials: { pins?: readonly string[]; password?: string },
): Promise<OpenedWallet> {
  const accounts = await db
    .select()
    .from(walletAccounts)
    .where(eq(walletAccounts.wallet_id, walletId));
  // Accounts are opened one after another with whatever `open` the version calls for.
  const openAll = async (secret: string, open: (accountId: string) => Promise<string>) => {
    const keys: Record<string, string> = {};
    for (const { id, address } of accounts) keys[address] = await open(id);
    return { secret, keys };
  };

  const security = await getWalletSecurityInfo(walletId);
  if (!security.isV2) {
    const { password = '' } = credentials;
    const { secret } = await validateWalletPassword({ walletId, password, returnSecret: true });
    // A failed password check is a result, not an error, so a wrong password gives empty texts
    // here instead of a rejection.
    return openAll(secret ?? '', async (accountId) => {
      const check = await validateAccountPassword({ accountId, password, returnSecret: true });
      return check.secret ?? '';
    });
  }
  // A wallet that has both protections is opened by PIN; biometrics are not tried as a fallback.
  const masterKey = security.hasPin
    ? await unlockWithAnyPin(walletId, credentials.pins ?? [])
    : await unlockWithBiometrics(walletId);
  if (!masterKey) throw new Error('NO_WAY_INTO_WALLET');
  return openAll(await decryptWalletSecretV2(walletId, masterKey), (accountId) =>
    decryptAccountPrivateKeyV2(accountId, masterKey),
  );
}

/**
 * Tries the PINs in order by calling itself with the rest. With ['123456', '654321'] and the
 * second in force, the first failure is swallowed and the second call gives the key; an exhausted
 * list fails with "NO_PIN_OPENS".
 */
async function unlockWithAnyPin(walletId: string, pins: readonly string[]): Promise<string> {
  const [pin, ...others] = pins;
  if (pin === undefined) throw new Error('NO_PIN_OPENS');
  return unlockWithPin(walletId, pin).catch(() => unlockWithAnyPin(walletId, others));
}
