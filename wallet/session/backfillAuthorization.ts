/*
 * Decides how a wallet may be opened to add a missing network account. The gate is chosen from the
 * security settings alone; resolving it then runs the biometric prompts and ends in a master key
 * or in the next thing to ask the user for.
 */
import type { WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

export const MAX_BACKFILL_BIOMETRIC_ATTEMPTS = 2;

export type BackfillAuthorizationGate =
  /** The PIN, or the password of a wallet of the older security version. */
  'biometrics' | 'credentialRequired' | 'passcodeSetupRequired';

/**
 * Biometrics is no final answer: it ends in a master key or in one of the other two kinds.
 */
export type BackfillAuthorization =
  | { kind: Exclude<BackfillAuthorizationGate, 'biometrics'> }
  | { kind: 'masterKey'; masterKey: string };

export function selectNetworkAccountBackfillAuthorizationGate(
  security: WalletSecurityInfo,
): BackfillAuthorizationGate {
  if (security.isV2 && security.hasBiometrics) return 'biometrics';
  return withoutBiometrics(security);
}

/** Tries biometrics where the wallet has them, then says what else can open it. */
export async function resolveNetworkAccountBackfillAuthorization(request: {
  walletId: string;
  securityInfo: WalletSecurityInfo;
  unlockWithBiometrics: (walletId: string) => Promise<string | null>;
}): Promise<BackfillAuthorization> {
  const { walletId, securityInfo, unlockWithBiometrics } = request;
  const gate = selectNetworkAccountBackfillAuthorizationGate(securityInfo);
  if (gate !== 'biometrics') return { kind: gate };
  for (let attempt = 0; attempt < MAX_BACKFILL_BIOMETRIC_ATTEMPTS; attempt += 1) {
    // A rejection counts like null, so an error uses up one attempt instead of ending the whole
    // request.
    const masterKey = await unlockWithBiometrics(walletId).catch(() => null);
    if (masterKey) return { kind: 'masterKey', masterKey };
  }
  return { kind: withoutBiometrics(securityInfo) };
}

/**
 * A V2 wallet without a PIN has nothing to type in, so one must be set up first.
 */
function withoutBiometrics(security: WalletSecurityInfo) {
  return security.isV2 && !security.hasPin ? 'passcodeSetupRequired' : 'credentialRequired';
}
