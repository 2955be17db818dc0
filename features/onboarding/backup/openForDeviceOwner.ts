import { recoverLegacySecret } from '@/wallet/sheets/recoverLegacySecret';
import { decryptWalletSecretV2, unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import type { WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

/**
 * The secret of a wallet that opens for whoever owns the device. Null when its passcode or its
 * password must be typed.
 */
export async function openForDeviceOwner(
  walletId: string,
  info: WalletSecurityInfo,
  isRecovery: boolean,
): Promise<string | null> {
  if (!info.isV2) return isRecovery ? recoverLegacySecret(walletId) : null;
  if (info.hasBiometrics) {
    try {
      const masterKey = await unlockWithBiometrics(walletId);
      if (masterKey) return await decryptWalletSecretV2(walletId, masterKey);
    } catch {
      // A refused check and a failed one end the same way: with the passcode.
    }
  }
  if (info.hasPin) return null;
  throw new Error('WALLET_HAS_NO_UNLOCK');
}
