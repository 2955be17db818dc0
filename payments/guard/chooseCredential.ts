import type { RecoveryAuthentication } from '@/wallet/stuck-payments/unlockSigner';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { SendRecoveryError } from './SendRecoveryError';

/** How the user proves that a replacement is theirs; the passcode comes before the fingerprint. */
export async function chooseCredential(walletId: string): Promise<RecoveryAuthentication['kind']> {
  const security = await getWalletSecurityInfo(walletId);
  if (!security.isV2) return 'password';
  if (security.hasPin) return 'pin';
  if (security.hasBiometrics) return 'biometrics';
  throw new SendRecoveryError('RECOVERY_WALLET_UNAVAILABLE');
}
