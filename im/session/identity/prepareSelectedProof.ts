/*
 * Turns a resolution into what a proof needs: the signing account, the target, and a scope that
 * also ends when the proof is no longer wanted or the selection's condition fails. The selection
 * is read at the time of the call, since it may have changed after the resolution.
 */
import type { ImIdentityProofTarget } from '@/im/requests/identityProof';
import { socialAddressKey } from '@/wallet/signing/socialWalletAddress';
import {
  ensureImIdentityCandidateAddress,
  holdSelection,
  type ImIdentitySelection,
  requireImIdentityCandidate,
} from './candidates';
import { staleIdentity } from './identityErrors';
import { narrowScope } from './narrowScope';
import type { ImIdentityResolution } from './resolution';

/** The proof that the resolution asks of the selected wallet. */
export async function prepareSelectedProof(
  { scope: resolved, identity, mode, operation = 'connect' }: ImIdentityResolution,
  readSelection: () => ImIdentitySelection,
  isWanted: () => boolean,
): Promise<ImIdentityProofTarget> {
  resolved.requireCurrent();
  const signer = requireImIdentityCandidate(readSelection());
  const { id: accountId, wallet_id: walletId, address } = signer.account;
  const scope = narrowScope(resolved, isWanted, holdSelection(readSelection));
  const isOfAnother = socialAddressKey(identity?.address) !== socialAddressKey(address);
  // A canonical identity may carry the address of another of its wallets. In the other modes it
  // names the wallet to be proved, so a different address means the resolution is outdated.
  if (mode !== 'canonical' && isOfAnother) throw staleIdentity();

  const backendWalletId = identity?.backendWalletId;
  const target = backendWalletId
    ? ({ operation: 'legacy', backendWalletId } as const)
    : { operation, walletAddressId: await ensureImIdentityCandidateAddress(signer, scope) };
  return { accountId, walletId, address, scope, target };
}
