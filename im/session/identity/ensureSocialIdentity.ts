/*
 * Settles which social uid the selected wallet acts under, asking for a proof only where the
 * service's current identity is not enough. It first decides whether the selected address calls
 * for a switch, then whether the identity is connected or may still be recovered. Results of a
 * switch, a proof or a device connection pass through adopt, which informs accept before returning
 * the uid. The scope is tied to the selection at the start.
 */
import {
  createImIdentityScope,
  ensureImDeviceIdentity,
  getImIdentity,
  type ImIdentityScope,
} from '@/im/requests/identity';
import type { ImIdentityProofTarget } from '@/im/requests/identityProof';
import { type ConnectedImIdentity, invalidImIdentity } from '@/im/requests/identityRecord';
import {
  canSignImIdentity,
  ensureImIdentityCandidateAddress,
  holdSelection,
  type ImIdentitySelection,
  type ImIdentitySigner,
  requireImIdentityCandidate,
  selectedImIdentityAddress,
  selectRegisteredImIdentity,
} from './candidates';
import { identityMismatch } from './identityErrors';
import { narrowScope } from './narrowScope';
import { isSwitchNeeded } from './selection';

interface SocialIdentityRequest {
  /** Tells the selection of the moment. */
  readonly readSelection: () => ImIdentitySelection;
  /** Whom the caller already knows the user to be. */
  readonly establishedUid?: string;
  /**
   * Takes a function, so the address is looked up or registered only when verify asks for the
   * target. A null answer makes adopt throw.
   */
  readonly verify: (
    prepare: () => Promise<ImIdentityProofTarget>,
  ) => Promise<ConnectedImIdentity | null>;
  /** Hears of the user before the caller does. */
  readonly accept: (scope: ImIdentityScope, socialUid: string) => Promise<void> | void;
}

/** Gives the social uid of the selected wallet, which proves itself where that is needed. */
export async function ensureNativeImSocialIdentity(
  request: SocialIdentityRequest,
): Promise<string> {
  const { readSelection, establishedUid, verify, accept } = request;
  const selection = readSelection();
  // Taken before the first await, so that the held selection is the same one as read above.
  const isStillSelected = holdSelection(readSelection);
  const scope = narrowScope(await createImIdentityScope(), isStillSelected);
  const found = await getImIdentity(scope);
  // With an established uid, finding nobody is a mismatch too; the error below is for callers that
  // named no one.
  if (establishedUid && found?.socialUid !== establishedUid) throw identityMismatch();
  if (!found) throw new Error('NATIVE_IM_IDENTITY_UNAVAILABLE');

  const adopt = async (identity: ConnectedImIdentity | null) => {
    // Checked before accept, so it never hears of a user for a selection that is gone, and again
    // after it, since accept may take time.
    scope.requireCurrent();
    if (!identity) throw invalidImIdentity();
    await accept(scope, identity.socialUid);
    scope.requireCurrent();
    return identity.socialUid;
  };
  const prove = async (operation: 'connect' | 'switch') => {
    const signer = requireImIdentityCandidate(selection);
    return adopt(await verify(() => prepareProof(signer, operation, scope)));
  };

  const address = selectedImIdentityAddress(selection);
  if (address !== null && isSwitchNeeded(found, address)) {
    const selected = await selectRegisteredImIdentity(address, found.socialUid, scope);
    return selected ? adopt(selected) : prove('switch');
  }
  const canSign = canSignImIdentity(selection);
  // A connected user who may recover an earlier identity still proves a wallet that can sign; with
  // a watch-only wallet the uid is returned as it is, without calling accept. An unconnected user
  // who cannot sign gets a device identity instead.
  if (found.connected && !(found.recoveryAllowed && canSign)) return found.socialUid;
  return canSign ? prove('connect') : adopt(await ensureImDeviceIdentity(scope));
}

async function prepareProof(
  signer: ImIdentitySigner,
  operation: 'connect' | 'switch',
  scope: ImIdentityScope,
): Promise<ImIdentityProofTarget> {
  const { account, wallet } = signer;
  const walletAddressId = await ensureImIdentityCandidateAddress(signer, scope);
  const target = { operation, walletAddressId };
  return { accountId: account.id, walletId: wallet.id, address: account.address, scope, target };
}
