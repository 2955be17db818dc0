/*
 * Takes a wallet through the app's own identity requests: it registers the address as a candidate,
 * proves ownership with the PIN and then adopts the resulting identity. The order matters, because
 * the proof names the candidate's id and the scope is shared by both steps.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { createImIdentityScope } from '@/im/requests/identity';
import { completeNativeImIdentityProof } from '@/im/requests/identityProof';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import {
  ensureImIdentityCandidateAddress,
  type ImIdentitySigner,
} from '@/im/session/identity/candidates';
import { PIN } from './startIdentityWorld';

/** Makes the wallet the messaging user's own; gives their social uid. */
export async function connectWallet({ account, wallet }: ImIdentitySigner): Promise<string> {
  const scope = await createImIdentityScope();
  const walletAddressId = await ensureImIdentityCandidateAddress({ account, wallet }, scope);
  const identity = await completeNativeImIdentityProof(
    {
      accountId: account.id,
      walletId: wallet.id,
      address: account.address,
      scope,
      target: { operation: 'connect', walletAddressId },
    },
    { kind: 'pin', credential: PIN },
  );
  // The proof can come back without an identity; stopping here keeps the request identity from
  // being set without a uid.
  if (!identity) throw new Error('The service knows no identities');
  setImRequestIdentity(identity.socialUid, getWalletCoreSessionScope());
  return identity.socialUid;
}
