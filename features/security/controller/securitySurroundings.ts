import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getImCapabilitiesSnapshot } from '@/im/requests/capabilities';
import {
  getImRequestIdentitySnapshot,
  type ImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { appState } from '@/platform/app-state/appState';
import { useAppLockStore } from '@/wallet/vault/appLockStore';

/** What the account's security depends on. The first two are new records after each change. */
export interface SecuritySurroundings {
  identity: ImRequestIdentity;
  session: WalletCoreSessionScope;
  isLocked: boolean;
  isActive: boolean;
  /** Whether the service has a security centre; null while that isn't known. */
  isOffered: boolean | null;
}

export function readSecuritySurroundings(): SecuritySurroundings {
  const { governanceVersion, security } = getImCapabilitiesSnapshot();
  return {
    identity: getImRequestIdentitySnapshot(),
    session: getWalletCoreSessionScope(),
    isLocked: useAppLockStore.getState().isLocked,
    isActive: appState.current() === 'active',
    isOffered: governanceVersion === null ? null : security,
  };
}

/** Why nobody can be asked for, as an error's code. */
export function securityAbsence(surroundings: SecuritySurroundings): string | null {
  const { identity, session, isLocked, isActive } = surroundings;
  if (session.terminalStatus) return 'ACCOUNT_SECURITY_SESSION_REVOKED';
  return identity.uid && isActive && !isLocked ? null : 'ACCOUNT_SECURITY_IDENTITY_UNAVAILABLE';
}

export function requireSecurityIdentity(surroundings = readSecuritySurroundings()): void {
  const absence = securityAbsence(surroundings);
  if (absence) throw new Error(absence);
}
