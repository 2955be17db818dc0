/*
 * Gets a challenge from the service, checks it against the request and the signer, and has the
 * wallet sign its message. Both exported functions take the same path: prepare the signer, ask for
 * the challenge, validate, sign, and return the request merged with the signature. They differ in
 * the API call, in what the challenge is checked against, and in that only an action can be
 * accepted without a signature. The order matters, because signing does no checking of the
 * challenge's content itself.
 */
import { clock } from '@/platform/clock/clock';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import {
  accountSecurityApi,
  type SecurityScope,
  type SecuritySignature,
  type SignedSecurityAction,
  type SignedSecurityReview,
} from '../records/accountSecurityApi';
import type { SecurityActionRequest } from '../records/securityAction';
import type { SecurityChallenge } from '../records/securityChallenge';
import type { SecurityOverview } from '../records/securityOverview';
import type { SecurityReviewRequest } from '../records/securityRecoveryReview';
import {
  validateSecurityActionChallenge,
  validateSecurityRecoveryReviewChallenge,
} from './challengeCheck';
import { type PreparedSigning, prepareSigning } from './prepareSigning';
import type { SocialWallet } from './socialWallet';

interface SigningInput<Request> {
  scope: SecurityScope;
  overview: SecurityOverview;
  request: Request;
  authentication: WalletAuthentication;
  socialWallet: SocialWallet;
}

/** Gives `accepted` where the service has taken on the request before: then nothing is signed. */
export async function signSecurityAction({
  scope,
  overview,
  request,
  authentication,
  socialWallet,
}: SigningInput<SecurityActionRequest>): Promise<{ accepted: true } | SignedSecurityAction> {
  // Only these two actions may fall back on the recovery address; for others, an account without a
  // signing address is refused while preparing.
  const isRecovery = request.action === 'recovery_request' || request.action === 'recovery_confirm';
  const recoveryAddress = isRecovery ? overview.recoverySigningAddress : undefined;
  const prepared = await prepareSigning(scope, overview, socialWallet, recoveryAddress);
  const { signer } = prepared;
  const { walletAddressId } = signer;
  const api = accountSecurityApi(prepared.scope);
  // The signer's `walletAddressId` is spread last, so it wins over one in the request.
  const challenge = await api.challenge({ ...request, walletAddressId });
  if (challenge.accepted) return { accepted: true };
  validateSecurityActionChallenge(challenge, signer, request, overview.currentNetwork);
  return { ...request, ...(await sign(prepared, challenge, authentication)) };
}

/**
 * Passes no recovery address, so the account must already have a signing address. The challenge is
 * checked against the overview's version, where an action uses the current network.
 */
export async function signSecurityRecoveryReview({
  scope,
  overview,
  request,
  authentication,
  socialWallet,
}: SigningInput<SecurityReviewRequest>): Promise<SignedSecurityReview> {
  const prepared = await prepareSigning(scope, overview, socialWallet);
  const { signer } = prepared;
  const { walletAddressId } = signer;
  const api = accountSecurityApi(prepared.scope);
  const challenge = await api.reviewChallenge({ ...request, walletAddressId });
  validateSecurityRecoveryReviewChallenge(challenge, signer, request, overview.version);
  return { ...request, ...(await sign(prepared, challenge, authentication)) };
}

/** Only for a challenge that was checked. */
async function sign(
  { scope, signer }: PreparedSigning,
  { challengeId, message, expiresAt }: SecurityChallenge,
  authentication: WalletAuthentication,
): Promise<SecuritySignature> {
  const signature = await signWalletOwnershipChallenge({
    accountId: scope.accountId,
    walletId: scope.walletId,
    expectedAddress: scope.address,
    message,
    authentication,
    requireCurrent: scope.requireCurrent,
  });
  // Unlocking and signing take time, so the scope and the expiry are checked afterwards too. A
  // challenge that expires exactly now counts as expired, and its signature is dropped.
  scope.requireCurrent();
  if (Date.parse(expiresAt) <= clock.now()) throw new Error('ACCOUNT_SECURITY_CHALLENGE_EXPIRED');
  return { walletAddressId: signer.walletAddressId, challengeId, signature };
}
