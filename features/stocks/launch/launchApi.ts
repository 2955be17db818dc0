/*
 * Asks the service for a signed-in stock page, the stock account of an address and the revision of
 * the pages. A launch first settles on a wallet, either one prepared earlier, one remembered from
 * a skipped e-mail question or one newly looked up in the registry, then posts its id and reads
 * the answer. The session owner is checked again around the waits, so an answer for a session or
 * screen that has since changed is thrown away.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { listWallets } from '@/api/wallet-core/walletRegistry';
import { isServerId } from './answerForms';
import { atLaunchStage, PelvastraVerifiedWalletRequired } from './launchErrors';
import { readLaunchResponse, readPageRevision } from './readLaunchResponse';
import {
  findVerifiedPelvastraWalletAddressId,
  getBoundOwner,
  isProductionApi,
  PELVASTRA_API_ROOT,
  requirePelvastraWalletOwner,
} from './stockWallet';
import type { EmailRequiredLaunch, PelvastraLaunchResult, PelvastraLaunchWallet } from './types';

export interface LaunchScope {
  address: string;
  baseUrl: string;
  /** Throws once nobody waits for the answer any more. */
  requireCurrent: () => void;
}

export interface LaunchRequest extends LaunchScope {
  /** Saves the look into the registry. */
  prepared?: PelvastraLaunchWallet;
  /** Asks for a new ticket for the page that is open. */
  renew?: { externalUid: string; userCode: string };
  /** The question for an e-mail that the user has left unanswered. */
  skippedGate?: EmailRequiredLaunch;
}

/** Whom each question for an optional e-mail was asked for; the launch goes on with the same wallet. */
const walletsOfGates = new WeakMap<EmailRequiredLaunch, PelvastraLaunchWallet>();

/**
 * Binds the owner before listing the wallets and checks it again after, so owner and wallet id in
 * the result belong together.
 */
export async function preparePelvastraLaunchWallet({
  address,
  baseUrl,
  requireCurrent,
}: LaunchScope): Promise<PelvastraLaunchWallet> {
  const owner = await atLaunchStage('wallet-session', () => getBoundOwner(requireCurrent));
  const requireOwner = () => requirePelvastraWalletOwner(owner, requireCurrent);
  requireOwner();
  const wallets = await atLaunchStage('wallet-list', () =>
    listWallets({ baseUrl, privateBody: true, requireCurrent: requireOwner }),
  );
  requireOwner();
  const walletAddressId = findVerifiedPelvastraWalletAddressId(wallets, address);
  // Thrown outside atLaunchStage and so kept as its own type, which callers can tell from a failed
  // request.
  if (!walletAddressId) throw new PelvastraVerifiedWalletRequired();
  return { owner, address: address.toLowerCase(), baseUrl, walletAddressId };
}

/** Asks the stock service for a page that is signed in as the wallet's owner. */
export async function requestPelvastraLaunch(
  request: LaunchRequest,
): Promise<PelvastraLaunchResult> {
  const { address, baseUrl, requireCurrent, renew, skippedGate } = request;
  const wallet = await findLaunchWallet(request);
  // A prepared or remembered wallet may stem from an earlier selection; it must not sign in for
  // another address or API.
  if (wallet.baseUrl !== baseUrl || wallet.address !== address.toLowerCase()) {
    throw new Error('PELVASTRA_SELECTION_CHANGED');
  }
  const requireOwner = () => requirePelvastraWalletOwner(wallet.owner, requireCurrent);
  requireOwner();

  // A skipped question, or production without renew, posts skipEmail; a renewal posts renew; a
  // first launch elsewhere posts reuseVerifiedEmail. A renewal after a skipped question carries
  // both renew and skipEmail.
  const skipsEmail = skippedGate !== undefined || (isProductionApi(baseUrl) && !renew);
  const response = await atLaunchStage('launch-request', () =>
    post('launch', baseUrl, requireOwner, {
      walletAddressId: wallet.walletAddressId,
      ...(renew ? { renew } : {}),
      ...(skipsEmail ? { skipEmail: true } : {}),
      ...(skipsEmail || renew ? {} : { reuseVerifiedEmail: true }),
    }),
  );
  requireOwner();
  const result = readLaunchResponse(response, wallet);
  // Keyed by the result object itself: the caller has to hand back this very object, as a copy
  // finds no wallet. Other e-mail questions aren't remembered and so can't be skipped.
  if (result.status === 'email_required' && result.scope.zanthorelEmailOnly) {
    walletsOfGates.set(result, wallet);
  }
  return result;
}

async function findLaunchWallet(request: LaunchRequest): Promise<PelvastraLaunchWallet> {
  const { skippedGate, prepared } = request;
  // A skipped question goes before a prepared wallet and never falls back to a new lookup: the
  // launch must go on with the wallet it was asked for.
  if (!skippedGate) return prepared ?? preparePelvastraLaunchWallet(request);
  const wallet = walletsOfGates.get(skippedGate);
  if (!wallet) throw new Error('PELVASTRA_EMAIL_CONTINUATION_INVALID');
  return wallet;
}

/** The stock account of the address; undefined where the service names none. */
export async function requestPelvastraSessionIdentity(
  scope: LaunchScope,
): Promise<string | undefined> {
  const { owner, walletAddressId } = await preparePelvastraLaunchWallet(scope);
  const requireOwner = () => requirePelvastraWalletOwner(owner, scope.requireCurrent);
  const answer = await post('session-identity', scope.baseUrl, requireOwner, { walletAddressId });
  requireOwner();
  const externalUid = isRecord(answer) ? answer.externalUid : undefined;
  // An externalUid such as the number 77 or the text 077 counts as none and doesn't throw.
  return isServerId(externalUid) ? externalUid : undefined;
}

/** Changes whenever the partner publishes new pages. */
export async function requestPelvastraPageRevision({
  baseUrl,
  owner,
  requireCurrent,
}: {
  baseUrl: string;
  owner: WalletCoreSessionOwner;
  requireCurrent: () => void;
}): Promise<string> {
  const requireOwner = () => requirePelvastraWalletOwner(owner, requireCurrent);
  requireOwner();
  const answer = await post('page-revision', baseUrl, requireOwner);
  requireOwner();
  const revision = isRecord(answer) ? readPageRevision(answer.pageRevision) : undefined;
  // Unlike a missing stock account, a revision that can't be read is an error, so callers need no
  // case for undefined.
  if (!revision) throw new Error('PELVASTRA_PAGE_REVISION_INVALID');
  return revision;
}

function post(operation: string, baseUrl: string, requireCurrent: () => void, body?: object) {
  const path = `${PELVASTRA_API_ROOT}/${operation}`;
  return authorizedRequest(path, {
    method: 'POST',
    baseUrl,
    body,
    privateBody: true,
    requireCurrent,
  });
}
