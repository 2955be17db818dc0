/*
 * Sends the registry calls that identities need through `callRegistry`, which holds them to the
 * scope's session and translates unreadable answers. A legacy proof first requests a challenge
 * here and later hands in the signature; both steps name the wallet by its registry id.
 */
import {
  listWallets,
  type OwnershipChallenge,
  type RegisteredWallet,
  type RegistryRequestOptions,
  registerWallet,
  requestWalletOwnershipChallenge,
  updateWallet,
  verifyWalletOwnership,
  type WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import type { ImIdentityScope } from './identity';

/** The wallet registry, as far as identities need it, under the scope of an identity. */

export function listImIdentityWallets(scope: ImIdentityScope): Promise<RegisteredWallet[]> {
  return callRegistry(scope, 'NATIVE_IM_IDENTITY_INVALID_RESPONSE', listWallets);
}

export function registerImIdentityWallet(
  registration: WalletRegistration,
  scope: ImIdentityScope,
): Promise<RegisteredWallet> {
  return callRegistry(scope, 'NATIVE_IM_IDENTITY_INVALID_RESPONSE', (options) =>
    registerWallet(registration, options),
  );
}

/**
 * The type of `changes` lets a wallet become the default but not stop being it.
 */
export async function updateImLegacyIdentityWallet(
  backendWalletId: string,
  changes: { isDefault: true },
  scope: ImIdentityScope,
): Promise<void> {
  await callRegistry(scope, 'NATIVE_IM_IDENTITY_INVALID_RESPONSE', (options) =>
    updateWallet(backendWalletId, changes, options),
  );
}

/** Services without identities have the registry check who owns a wallet. */
export function requestImLegacyOwnershipChallenge(
  backendWalletId: string,
  scope: ImIdentityScope,
): Promise<OwnershipChallenge> {
  // An unreadable challenge gets the same code as one that the proof itself turns down, so callers
  // see a single error for both.
  return callRegistry(scope, 'NATIVE_IM_IDENTITY_INVALID_CHALLENGE', (options) =>
    requestWalletOwnershipChallenge(backendWalletId, options),
  );
}

export async function completeImLegacyOwnership(
  backendWalletId: string,
  signature: string,
  scope: ImIdentityScope,
): Promise<void> {
  await callRegistry(scope, 'NATIVE_IM_IDENTITY_INVALID_RESPONSE', (options) =>
    verifyWalletOwnership(backendWalletId, signature, options),
  );
}

/** An answer that the registry's client can't read fails with the code of the identity's own answers. */
async function callRegistry<Result>(
  scope: ImIdentityScope,
  invalidCode: string,
  call: (options: RegistryRequestOptions) => Promise<Result>,
): Promise<Result> {
  const requireCurrent = () => scope.requireCurrent();
  try {
    // The client gets the check too, and so can stop within the call.
    const result = await call({ requireCurrent });
    // An answer that arrives after the session has changed is dropped, even though the call
    // succeeded.
    requireCurrent();
    return result;
  } catch (error) {
    // A changed session outranks whatever else went wrong, so the caller learns that its scope is
    // stale and not, say, that the network failed.
    requireCurrent();
    const isUnreadable =
      error instanceof Error && error.message === 'WALLET_REGISTRY_INVALID_RESPONSE';
    // Only the unreadable answer is renamed, with the original kept as its cause; other errors
    // pass through as they are.
    throw isUnreadable ? new Error(invalidCode, { cause: error }) : error;
  }
}
