/*
 * Works out the outcome for a selected account, starting from what the identity service says of
 * the device. A connected identity is kept, switched or offered for recovery. A device that is not
 * connected has to prove the wallet, gets an identity without one, or stays pending; without any
 * answer the wallet registry decides. While connectDevice is false, nothing beyond the first
 * lookup is requested. Each path builds on pendingOutcome and overrides what differs, except for a
 * kept legacy outcome, which is returned as it is.
 */
import {
  ensureImDeviceIdentity,
  getImIdentity,
  type ImIdentityScope,
} from '@/im/requests/identity';
import {
  type ConnectedImIdentity,
  type ImIdentity,
  identityIncludesWallet,
} from '@/im/requests/identityRecord';
import { socialAddressKey } from '@/wallet/signing/socialWalletAddress';
import {
  canSignImIdentity,
  type ImIdentitySelection,
  requireImIdentityCandidate,
  selectedImIdentityAddress,
  selectRegisteredImIdentity,
} from './candidates';
import { identityMismatch } from './identityErrors';
import { resolveNativeImWalletIdentity } from './legacyIdentity';
import {
  canonicalIdentity,
  type ImIdentityOutcome,
  type ImIdentityResolution,
  type ImWalletIdentity,
} from './resolution';

interface ResolutionRequest {
  readonly scope: ImIdentityScope;
  readonly selection: ImIdentitySelection;
  /** Whether a device that is nobody yet may become somebody. */
  readonly connectDevice: boolean;
  /** What was known before, and still holds for the selection. */
  readonly previous: ImIdentityResolution | null;
}

/** Finds out who the device is to messaging, and whether the selected wallet has to prove itself first. */
export async function resolveNativeImWalletSelection(
  request: ResolutionRequest,
): Promise<ImIdentityOutcome> {
  const { scope, selection, connectDevice, previous } = request;
  const found = await getImIdentity(scope);
  if (found?.connected) return resolveConnected(request, found);

  const canSign = canSignImIdentity(selection);
  // A device that was somebody may not silently become nobody. It can connect again by a proof if
  // the service still answers and the account can sign; anything else is a mismatch. This comes
  // before connectDevice, which concerns only devices without an identity.
  if (previous?.mode === 'canonical') {
    if (found && canSign) return requireProof(selection, 'connect');
    throw identityMismatch();
  }
  // A legacy outcome is considered only when the service gave no identity record; a record that is
  // not connected always leads to pending here.
  if (!connectDevice) return (!found && keepLegacy(request)) || pendingOutcome(selection);
  if (!found) return resolveLegacy(request);
  // Overrides the false from pendingOutcome, so that recovery is on offer even before the wallet
  // has proved itself.
  if (canSign) return { ...requireProof(selection, 'connect'), recoveryAllowed: true };
  return resolveConnected(request, await ensureImDeviceIdentity(scope));
}

/** Whether the wallet at this address belongs to another identity, or to none. */
export function isSwitchNeeded(
  identity: ImIdentity,
  address: string | null,
): identity is ConnectedImIdentity {
  // An identity that allows recovery needs no switch, as resolveRecovery asks for the proof in
  // that case. Without an address there is nothing to switch to.
  return (
    identity.connected &&
    address !== null &&
    !identity.recoveryAllowed &&
    !identityIncludesWallet(identity, address)
  );
}

export function canonicalOutcome(
  selection: ImIdentitySelection,
  { wallets }: ConnectedImIdentity,
  identity: ImWalletIdentity,
): ImIdentityOutcome {
  return {
    ...pendingOutcome(selection),
    mode: 'canonical',
    identity,
    boundAddresses: wallets.map(({ address }) => socialAddressKey(address) ?? address),
    status: 'ready',
  };
}

async function resolveConnected(
  { scope, selection, connectDevice, previous }: ResolutionRequest,
  found: ConnectedImIdentity,
): Promise<ImIdentityOutcome> {
  // Also when a switch follows: another user than before is an error, not a start for one.
  const identity = canonicalIdentity(found, previous?.identity);
  const address = selectedImIdentityAddress(selection);
  if (address !== null && isSwitchNeeded(found, address)) {
    // Selecting a registered identity is tried only if the device may connect. If that yields
    // none, the wallet has to prove itself for the switch.
    const selected = connectDevice
      ? await selectRegisteredImIdentity(address, found.socialUid, scope)
      : null;
    // No previous identity is passed on, because a switch is meant to change the uid and
    // canonicalIdentity would reject that.
    if (selected) return resolveRecovery(selection, selected, canonicalIdentity(selected));
    return requireProof(selection, 'switch');
  }
  return resolveRecovery(selection, found, identity);
}

/** Who may recover an earlier identity is asked to prove the wallet first, which may lead there. */
function resolveRecovery(
  selection: ImIdentitySelection,
  found: ConnectedImIdentity,
  identity: ImWalletIdentity,
): ImIdentityOutcome {
  const outcome = canonicalOutcome(selection, found, identity);
  if (!found.recoveryAllowed) return outcome;
  // An account that cannot sign would be stuck on "ownership-required", so it is ready at once and
  // merely keeps the permission to recover.
  const status = canSignImIdentity(selection) ? 'ownership-required' : 'ready';
  return { ...outcome, status, recoveryAllowed: true };
}

async function resolveLegacy({ scope, selection }: ResolutionRequest): Promise<ImIdentityOutcome> {
  const identity = await resolveNativeImWalletIdentity(selection, scope);
  const status = identity.ownershipVerified ? 'ready' : 'ownership-required';
  return { ...pendingOutcome(selection), mode: 'legacy', identity, status };
}

function keepLegacy({ scope, selection, previous }: ResolutionRequest): ImIdentityOutcome | null {
  // The session is compared by reference: a new session or another address sends the selection
  // back through the registry.
  const isKept =
    previous?.mode === 'legacy' &&
    previous.status === 'ready' &&
    previous.scope.session === scope.session &&
    previous.selectionAddress === selectedImIdentityAddress(selection);
  return isKept ? previous : null;
}

function requireProof(
  selection: ImIdentitySelection,
  operation: 'connect' | 'switch',
): ImIdentityOutcome {
  // Throws for an account that cannot be a candidate, so no proof is asked for that nobody could
  // give. The unverified address returned below is what prepareSelectedProof later compares with
  // the selection.
  const { address } = requireImIdentityCandidate(selection).account;
  return {
    ...pendingOutcome(selection),
    identity: { address, ownershipVerified: false },
    operation,
  };
}

export function pendingOutcome(selection: ImIdentitySelection): ImIdentityOutcome {
  return {
    mode: 'pending',
    selectionAddress: selectedImIdentityAddress(selection),
    identity: null,
    boundAddresses: [],
    status: 'ownership-required',
    errorCode: null,
    recoveryAllowed: false,
  };
}
