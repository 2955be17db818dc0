import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { ImAccountScope } from '@/im/storage/snapshot/types';
import type { NativeImWalletIdentityStatus } from '../nativeImState';
import {
  canSignImIdentity,
  type ImIdentitySelection,
  selectedImIdentityAddress,
} from './candidates';
import type { NativeImIdentityProofState } from './proof';
import type { ImIdentityErrorCode, ImIdentityResolution, ImWalletIdentity } from './resolution';

interface IdentityFacts {
  readonly selection: ImIdentitySelection;
  readonly session: WalletCoreSessionScope;
  /** The one that holds for session and selection. */
  readonly resolution: ImIdentityResolution | null;
  /** The last attempt ended before it could find out anything. */
  readonly hasRunFailed: boolean;
  /** The identity of the selected account is being prepared. */
  readonly isPreparing: boolean;
  readonly proof: NativeImIdentityProofState;
}

export interface WalletIdentityDescription {
  readonly identity: ImWalletIdentity | null;
  /** Whose messages this phone keeps. */
  readonly cacheScope: ImAccountScope | null;
  readonly status: NativeImWalletIdentityStatus;
  readonly errorCode: ImIdentityErrorCode | null;
  /** For the requests: null for nobody, undefined for a user whom only the wallet registry knows. */
  readonly requestUid: string | null | undefined;
}

/** Whether what was found out earlier still tells who the selected account is. */
export function isResolutionCurrent(
  { scope, selectionAddress, boundAddresses, recoveryAllowed, identity }: ImIdentityResolution,
  selection: ImIdentitySelection,
  session: WalletCoreSessionScope,
): boolean {
  if (scope.session !== session) return false;
  const address = selectedImIdentityAddress(selection);
  return (
    address === null ||
    address === selectionAddress ||
    boundAddresses.includes(address) ||
    (recoveryAllowed && identity?.address.startsWith('social:') === true)
  );
}

export function describeWalletIdentity(facts: IdentityFacts): WalletIdentityDescription {
  const { resolution, isPreparing } = facts;
  const base = readBaseStatus(facts);
  const hasFailed = hasProofFailed(facts.proof) || facts.hasRunFailed;
  const isUsable = base === 'ready' && !hasFailed;
  const isWaiting = isPreparing && base !== 'ready';
  return {
    identity: resolution?.identity ?? null,
    cacheScope: describeCacheScope(facts),
    status: isWaiting ? 'resolving' : hasFailed ? 'error' : base,
    errorCode: !isWaiting && hasFailed ? 'identity-unavailable' : (resolution?.errorCode ?? null),
    requestUid: isUsable && resolution?.identity ? resolution.identity.socialUid : null,
  };
}

/** Whoever may recover an earlier identity is asked to prove the wallet, where it can. */
function readBaseStatus({ resolution, selection }: IdentityFacts): NativeImWalletIdentityStatus {
  if (!resolution) return 'resolving';
  const { status, recoveryAllowed } = resolution;
  const mustProve = status === 'ready' && recoveryAllowed && canSignImIdentity(selection);
  return mustProve ? 'ownership-required' : status;
}

function hasProofFailed({ credentialErrorCode, credentialModalOpen }: NativeImIdentityProofState) {
  return credentialErrorCode === 'verification-failed' && !credentialModalOpen;
}

function describeCacheScope({
  resolution,
  selection,
  session,
}: IdentityFacts): ImAccountScope | null {
  const { socialUid, backendWalletId, address } = resolution?.identity ?? {};
  const selected = selectedImIdentityAddress(selection);
  const isCovered =
    selected === null ||
    resolution?.selectionAddress === selected ||
    resolution?.boundAddresses.includes(selected);
  if (!address || !isCovered) return null;
  if (socialUid) {
    return { accountId: `wallet-core-social:${session.accountId}:${socialUid}`, address };
  }
  if (!backendWalletId) return null;
  return { accountId: `wallet-core:${session.accountId}:${backendWalletId}`, address };
}
