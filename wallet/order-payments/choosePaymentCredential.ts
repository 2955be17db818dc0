import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import type { PaymentAuthentication } from './unlockPaymentSigner';

/** What a wallet approves payments with: the passcode before the fingerprint. Null if it can't. */
export async function choosePaymentCredential(
  walletId: string,
): Promise<PaymentAuthentication['kind'] | null> {
  const security = await getWalletSecurityInfo(walletId);
  if (!security.isV2) return 'password';
  if (security.hasPin) return 'pin';
  return security.hasBiometrics ? 'biometrics' : null;
}
