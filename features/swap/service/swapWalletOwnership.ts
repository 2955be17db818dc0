/*
 * Links swaps to the shared wallet registry: one function asks whether an address is already
 * verified, the other runs the ownership proof for a swap's scope. Both hand the scope's
 * `requireCurrent` to the registry calls.
 */
import {
  listWallets,
  registerWallet,
  requestWalletOwnershipChallenge,
  verifyWalletOwnership,
} from '@/api/wallet-core/walletRegistry';
import {
  ensureWalletOwnership,
  hasVerifiedWalletAddress,
} from '@/wallet/signing/ensureWalletOwnership';
import type { Authenticate } from '@/wallet/signing/walletAuthorization';
import type { SwapScope } from '../execution/swapScope';

/** Whether the backend already knows that the address is the user's own. */
export async function isSwapWalletVerified({
  address,
  requireCurrent,
}: Pick<SwapScope, 'address' | 'requireCurrent'>): Promise<boolean> {
  const wallets = await listWallets({ requireCurrent });
  // The scope may have gone stale while the list was loading; this throws then, so no answer is
  // given for a wallet that is no longer the current one.
  requireCurrent();
  return hasVerifiedWalletAddress(wallets, address);
}

/** Proves the address to the backend, which swaps for proved ones only. */
export function ensureSwapWalletOwnership({
  scope,
  authenticate,
}: {
  scope: SwapScope;
  authenticate: Authenticate;
}): Promise<void> {
  // The wrappers below add these options, so every registry call of the proof carries the scope's
  // check.
  const options = { requireCurrent: scope.requireCurrent };
  return ensureWalletOwnership({
    scope,
    authenticate,
    errorPrefix: 'SWAP',
    identity: 'account-address',
    api: {
      listWallets: () => listWallets(options),
      registerWallet: (registration) => registerWallet(registration, options),
      requestWalletOwnershipChallenge: (id) => requestWalletOwnershipChallenge(id, options),
      verifyWalletOwnership: (id, signature) => verifyWalletOwnership(id, signature, options),
    },
  });
}
