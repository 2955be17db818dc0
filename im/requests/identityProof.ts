import { clock } from '@/platform/clock/clock';
import { isRegistryChallenge } from '@/wallet/signing/ensureWalletOwnership';
import { mayMessagingHaveSigned } from '@/wallet/signing/signableTexts';
import {
  type OwnershipSigningRequest,
  signWalletOwnershipChallenge,
} from '@/wallet/signing/signWalletOwnershipChallenge';
import { socialAddressKey } from '@/wallet/signing/socialWalletAddress';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import {
  completeImIdentity,
  getImIdentity,
  type ImIdentityOperation,
  type ImIdentityScope,
  requestImIdentityChallenge,
} from './identity';
import {
  type ConnectedImIdentity,
  type ImIdentityChallenge,
  identityIncludesWallet,
} from './identityRecord';
import { completeImLegacyOwnership, requestImLegacyOwnershipChallenge } from './identityWallets';

interface ImIdentityTarget {
  readonly operation: ImIdentityOperation;
  /** Of the address in the wallet registry. */
  readonly walletAddressId: string;
  /** For "bind": the identity that gets the wallet. */
  readonly socialUid?: string;
}

/** For services that know no identities. */
interface LegacyOwnershipTarget {
  readonly operation: 'legacy';
  /** Of the wallet in the registry. */
  readonly backendWalletId: string;
}

/** Which wallet proves itself, and what for. */
export interface ImIdentityProofTarget {
  readonly accountId: string;
  readonly walletId: string;
  /** The address that must sign. */
  readonly address: string;
  readonly scope: ImIdentityScope;
  readonly target: ImIdentityTarget | LegacyOwnershipTarget;
}

/** Proves a wallet to the messaging service; null where only the wallet registry hears of it. */
export async function completeNativeImIdentityProof(
  proof: ImIdentityProofTarget,
  authentication: WalletAuthentication,
): Promise<ConnectedImIdentity | null> {
  const { scope, target } = proof;
  scope.requireCurrent();
  if (target.operation !== 'legacy') return proveIdentity(proof, target, authentication);
  const { backendWalletId } = target;
  const challenge = await requestImLegacyOwnershipChallenge(backendWalletId, scope);
  if (!isRegistryChallenge(challenge, backendWalletId, proof.address)) throw invalidChallenge();
  const signature = await sign(proof, challenge.message, authentication);
  await completeImLegacyOwnership(backendWalletId, signature, scope);
  return null;
}

/** Signs as a wallet, with the codes of messaging for what can go wrong. */
export async function signImIdentityChallenge(
  request: Omit<OwnershipSigningRequest, 'allowTronSocialProof'>,
): Promise<string> {
  try {
    return await signWalletOwnershipChallenge({ ...request, allowTronSocialProof: true });
  } catch (error) {
    const [, reason] =
      /^WALLET_OWNERSHIP_(.*)/.exec(error instanceof Error ? error.message : '') ?? [];
    throw reason === undefined ? error : new Error(`NATIVE_IM_${reason}`, { cause: error });
  }
}

async function proveIdentity(
  proof: ImIdentityProofTarget,
  { operation, walletAddressId, socialUid }: ImIdentityTarget,
  authentication: WalletAuthentication,
): Promise<ConnectedImIdentity> {
  const { address, scope } = proof;
  const challenge = await requestImIdentityChallenge(walletAddressId, operation, scope);
  const { targetSocialUid } = challenge;
  const isExpected =
    socialAddressKey(challenge.address) === socialAddressKey(address) &&
    (socialUid === undefined || targetSocialUid === socialUid);
  if (!isExpected) throw new Error('NATIVE_IM_IDENTITY_CHALLENGE_MISMATCH');
  if (!mayMessagingHaveSigned(challenge.message)) throw invalidChallenge();

  const signature = await sign(proof, challenge.message, authentication);
  // The prompts for the user's credential take as long as the user does.
  if (Date.parse(challenge.expiresAt) <= clock.now()) {
    throw new Error('NATIVE_IM_IDENTITY_CHALLENGE_EXPIRED');
  }
  const identity = await complete(proof, challenge, signature);
  const isProved =
    (identity.prepared === true) === (operation === 'prepare-social') &&
    identityIncludesWallet(identity, address) &&
    (targetSocialUid === undefined || identity.socialUid === targetSocialUid);
  if (!isProved) throw new Error('NATIVE_IM_IDENTITY_RESULT_MISMATCH');
  return identity;
}

function invalidChallenge(): Error {
  return new Error('NATIVE_IM_IDENTITY_INVALID_CHALLENGE');
}

/** The service may have bound the wallet although its answer got lost: then the identity shows it. */
async function complete(
  { address, scope }: ImIdentityProofTarget,
  { challengeId, targetSocialUid }: ImIdentityChallenge,
  signature: string,
): Promise<ConnectedImIdentity> {
  try {
    return await completeImIdentity(challengeId, signature, scope);
  } catch (error) {
    scope.requireCurrent();
    const identity = await getImIdentity(scope).catch(() => null);
    scope.requireCurrent();
    const isBound =
      identity?.connected === true &&
      identity.socialUid === targetSocialUid &&
      identityIncludesWallet(identity, address);
    if (isBound) return identity;
    throw error;
  }
}

async function sign(
  { accountId, walletId, address, scope }: ImIdentityProofTarget,
  message: string,
  authentication: WalletAuthentication,
): Promise<string> {
  const signature = await signImIdentityChallenge({
    accountId,
    walletId,
    expectedAddress: address,
    message,
    authentication,
    requireCurrent: () => scope.requireCurrent(),
  });
  scope.requireCurrent();
  return signature;
}
