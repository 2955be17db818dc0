import type { WalletAccountRow } from '@/wallet/db/schema';
import { decryptAccountPrivateKeyV2, unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { getWalletSecurityInfo, type WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

export type BiometricAuthorization =
  | { kind: 'authorized'; privateKey: string }
  /** The owner must type the PIN or password. */
  | { kind: 'ask' }
  /** The check was refused, and this wallet has nothing to type instead. */
  | { kind: 'refused' };

/** Opens the account's key by fingerprint or face, where its wallet has them. Never rejects. */
export async function authorizeByBiometrics({
  id,
  wallet_id,
}: WalletAccountRow): Promise<BiometricAuthorization> {
  const security = await getWalletSecurityInfo(wallet_id).catch(
    (): WalletSecurityInfo => ({ isV2: false }),
  );
  if (!security.isV2 || !security.hasBiometrics) return { kind: 'ask' };
  try {
    const masterKey = await unlockWithBiometrics(wallet_id);
    if (masterKey) {
      return { kind: 'authorized', privateKey: await decryptAccountPrivateKeyV2(id, masterKey) };
    }
  } catch {
    // A cancelled check and a failed one end the same way.
  }
  return { kind: security.hasPin ? 'ask' : 'refused' };
}
