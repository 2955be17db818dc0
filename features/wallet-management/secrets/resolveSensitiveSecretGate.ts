/*
 * Picks the step that comes before a secret may be opened, without taking it. The first rule that
 * applies wins, so their order matters.
 */
import type { WalletRow } from '@/wallet/db/schema';
import { shouldRequireMnemonicBackup } from '@/wallet/vault/walletNames';
import type { WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

/** What stands between a person and a secret. */
export type SensitiveSecretGate =
  | { kind: 'blocked' }
  | { kind: 'backupRequired' }
  | { kind: 'legacyPasswordModal' }
  | { kind: 'biometricUnlock'; pinFallback: boolean }
  | { kind: 'pinPasswordModal' };

/** The security info is null until it has been read. */
export function resolveSensitiveSecretGate(
  wallet: WalletRow | undefined,
  securityInfo: WalletSecurityInfo | null,
): SensitiveSecretGate {
  if (!wallet || !securityInfo) return { kind: 'blocked' };
  // Ahead of all ways to unlock, so that biometrics cannot skip the backup.
  if (shouldRequireMnemonicBackup(wallet)) return { kind: 'backupRequired' };
  if (!securityInfo.isV2) return { kind: 'legacyPasswordModal' };
  if (securityInfo.hasBiometrics) {
    return { kind: 'biometricUnlock', pinFallback: securityInfo.hasPin };
  }
  // Without biometrics and without a passcode there is nothing left to unlock with.
  return securityInfo.hasPin ? { kind: 'pinPasswordModal' } : { kind: 'blocked' };
}
