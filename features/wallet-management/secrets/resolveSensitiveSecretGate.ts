import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { shouldRequireMnemonicBackup } from '@/wallet/vault/walletNames';
import type { WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

/** What stands between a person and a secret. */
export type SensitiveSecretGate =
  | { kind: 'blocked' }
  | { kind: 'backupRequired' }
  | { kind: 'legacyPasswordModal' }
  | { kind: 'biometricUnlock'; pinFallback: boolean }
  | { kind: 'pinPasswordModal' };

interface GateInput {
  wallet: WalletRow | undefined;
  /** Left out when the wallet's own secret is asked for; null while its row is missing. */
  account?: WalletAccountRow | null;
  /** Null until it has been read. */
  securityInfo: WalletSecurityInfo | null;
}

export function resolveSensitiveSecretGate(input: GateInput): SensitiveSecretGate {
  const { wallet, account, securityInfo } = input;
  if (!wallet || !securityInfo || account === null) return { kind: 'blocked' };
  if (shouldRequireMnemonicBackup(wallet)) return { kind: 'backupRequired' };
  if (!securityInfo.isV2) return { kind: 'legacyPasswordModal' };
  if (securityInfo.hasBiometrics) {
    return { kind: 'biometricUnlock', pinFallback: securityInfo.hasPin };
  }
  return securityInfo.hasPin ? { kind: 'pinPasswordModal' } : { kind: 'blocked' };
}
