/*
 * Unlocks the EVM signer for a recovery scope and turns known failures into recovery codes.
 */
import { type EvmSigner, unlockEvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import type { EvmRecoveryScope } from './recoveryScope';

/** How the user proved that the replacement is theirs. */
export type RecoveryAuthentication = Exclude<WalletAuthentication, { kind: 'unlocked' }>;

/**
 * Keyed by the message of the error that unlocking throws; a message that isn't listed passes
 * through unchanged.
 */
const CODES: Readonly<Record<string, string>> = {
  EVM_SIGNER_UNAVAILABLE: 'RECOVERY_WALLET_CANNOT_SIGN',
  EVM_SIGNER_MISMATCH: 'RECOVERY_SIGNER_MISMATCH',
  WALLET_OWNERSHIP_INVALID_CREDENTIAL: 'RECOVERY_INVALID_CREDENTIAL',
  WALLET_OWNERSHIP_AUTH_CANCELLED: 'RECOVERY_AUTH_CANCELLED',
  // A fingerprint prompt that was dismissed ends this way, too.
  WALLET_OWNERSHIP_BIOMETRIC_UNAVAILABLE: 'RECOVERY_AUTH_CANCELLED',
};

export async function unlockSigner(
  scope: EvmRecoveryScope,
  authentication: RecoveryAuthentication,
): Promise<EvmSigner> {
  const { accountId, walletId, address } = scope;
  const requireCurrent = () => scope.requireCurrent();
  try {
    // The await matters: without it a rejected unlock would leave the function without reaching
    // the catch below.
    return await unlockEvmSigner({ accountId, walletId, address, authentication, requireCurrent });
  } catch (error) {
    const code = error instanceof Error ? CODES[error.message] : undefined;
    // The first error stays reachable as the cause.
    throw code ? new Error(code, { cause: error }) : error;
  }
}
