/*
 * Proves a wallet's ownership to the backend and, in a second flow, has its stock account
 * prepared. Both flows first bind the session's owner and then widen the caller's
 * `requireCurrent`, so that later checks also fail once the owner has changed. They share
 * proveOwnership, which fits the registry calls to ensureWalletOwnership, and differ in what
 * happens when a wallet would have to be registered: the first registers it, the second throws.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import {
  listWallets,
  registerWallet,
  requestWalletOwnershipChallenge,
  verifyWalletOwnership,
  type WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import {
  type EnsureWalletOwnershipOptions,
  ensureWalletOwnership,
} from '@/wallet/signing/ensureWalletOwnership';
import { isServerId } from './answerForms';
import { PelvastraVerifiedWalletRequired } from './launchErrors';
import {
  getBoundOwner,
  isOwnWallet,
  isProductionApi,
  PELVASTRA_API_ROOT,
  readVerifiedPelvastraWalletId,
  requirePelvastraWalletOwner,
} from './stockWallet';

export interface WalletOwnershipRequest
  extends Pick<EnsureWalletOwnershipOptions, 'scope' | 'authenticate'> {
  baseUrl: string;
}

/** Proves to the backend, by one signature, that the wallet belongs to its user. */
export async function verifyPelvastraWalletOwnership(
  request: WalletOwnershipRequest,
): Promise<void> {
  const { scope } = request;
  const owner = await getBoundOwner(scope.requireCurrent);
  // Built only after the owner is bound, as it holds that owner to compare with the session's at
  // every call.
  const requireOwner = () => requirePelvastraWalletOwner(owner, scope.requireCurrent);
  await proveOwnership(request, requireOwner, (registration) =>
    registerWallet(registration, optionsFor(request, requireOwner)),
  );
}

/** Opens the stock account of a wallet that the backend already knows. */
export async function preparePelvastraAccount(request: WalletOwnershipRequest): Promise<void> {
  const { baseUrl, scope } = request;
  const owner = await getBoundOwner(scope.requireCurrent);
  const requireOwner = () => requirePelvastraWalletOwner(owner, scope.requireCurrent);
  // This flow must not create a registry entry, so the step that would register the wallet ends it
  // with an error.
  await proveOwnership(request, requireOwner, async () => {
    throw new Error('PELVASTRA_WALLET_REGISTRATION_MISSING');
  });
  const options = optionsFor(request, requireOwner);
  // The id is looked up only after the proof, because the lookup accepts just addresses with a
  // verification time. Null also covers an address that is not in one of the user's own active
  // wallets.
  const walletAddressId = await readVerifiedPelvastraWalletId(scope.address, options);
  if (!walletAddressId) throw new PelvastraVerifiedWalletRequired();
  const answer = await authorizedRequest(`${PELVASTRA_API_ROOT}/prepare-account`, {
    ...options,
    baseUrl,
    method: 'POST',
    body: { walletAddressId },
  });
  // The session may have changed while the request was under way, so the owner is checked before
  // the answer is judged.
  requireOwner();
  // Only a literal true counts as ready. Any other answer throws, although the request itself went
  // through.
  if (!isRecord(answer) || answer.ready !== true) {
    throw new Error('PELVASTRA_ACCOUNT_PREPARATION_INVALID');
  }
}

function proveOwnership(
  request: WalletOwnershipRequest,
  requireCurrent: () => void,
  register: (registration: WalletRegistration) => Promise<unknown>,
): Promise<void> {
  const isProduction = isProductionApi(request.baseUrl);
  const options = optionsFor(request, requireCurrent);
  // `requireCurrent` stands after the spread, so the owner check replaces the caller's weaker one
  // inside the scope.
  return ensureWalletOwnership({
    scope: { ...request.scope, requireCurrent },
    authenticate: request.authenticate,
    errorPrefix: 'PELVASTRA',
    identity: isProduction ? 'account-address' : undefined,
    api: {
      listWallets: async () => {
        const wallets = await listWallets(options);
        // In production the proof sees only created or imported wallets, so an entry from another
        // source can't be taken for this one.
        return isProduction ? wallets.filter(isOwnWallet) : wallets;
      },
      registerWallet: register,
      // Being async, this turns a malformed id into a rejected promise instead of a synchronous
      // throw, and no request is made for it. The same holds for the verification below.
      requestWalletOwnershipChallenge: async (id) =>
        requestWalletOwnershipChallenge(requireWalletId(id), options),
      verifyWalletOwnership: async (id, signature) =>
        verifyWalletOwnership(requireWalletId(id), signature, options),
    },
  });
}

function optionsFor({ baseUrl }: WalletOwnershipRequest, requireCurrent: () => void) {
  return { baseUrl, requireCurrent, privateBody: true };
}

function requireWalletId(id: string): string {
  if (!isServerId(id)) throw new Error('PELVASTRA_WALLET_INVALID');
  return id;
}
