/*
 * Turns the security status of a wallet into one text key; the first check that matches wins.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { WalletSecurityStatus } from '../useWalletSecurityStatus';

/** Says how the keys of a wallet are protected. */
export function resolveProtectionValueKey(
  security: WalletSecurityStatus & { isLoading: boolean },
): MessageKey {
  const { status, hasBiometrics, hasPin, isLoading } = security;
  if (isLoading || status === null) return 'common.loading';
  if (status === 'v1') return 'wallet.securityProtectionLegacy';
  if (status === 'v2_cleanup_pending') return 'wallet.securityProtectionCleanupPending';
  if (status !== 'v2') return 'wallet.securityProtectionUnknown';
  // Both flags are tested before either alone, or a wallet with a PIN and biometrics would be
  // shown as PIN only.
  if (hasBiometrics && hasPin) return 'wallet.securityProtectionBiometricsAndPin';
  if (hasPin) return 'wallet.securityProtectionPinOnly';
  if (hasBiometrics) return 'wallet.securityProtectionBiometricsOnly';
  return 'wallet.securityProtectionUnknown';
}
