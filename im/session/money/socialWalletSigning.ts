/*
 * Gets the selected account's signature on challenges of the red packet service, either to send a
 * packet or to let the account spend from the social wallet. Both ways first gather the signer's
 * details and a scope that ends with the session, then ask for a challenge within the
 * authentication, check it against those details and sign it. The result is a proof for the caller
 * to send; nothing here sends it. The order matters, since a signature must not be made before its
 * text was checked.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { requireRedPacketChallenge } from '@/im/model/money/redPacketChallenge';
import type {
  RedPacketDraftInput,
  RedPacketSendingProof,
  SocialWalletOpeningProof,
} from '@/im/model/money/redPacketRecords';
import {
  requireSocialWalletChallenge,
  type SocialWalletChallenge,
  type SocialWalletSigner,
} from '@/im/model/money/socialWalletChallenge';
import type { MoneyScope } from '@/im/requests/money/moneyRequest';
import { type RedPacketApi, redPacketApi } from '@/im/requests/money/redPackets';
import { clock } from '@/platform/clock/clock';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import type {
  WalletAuthorization,
  WalletAuthorizationScope,
} from '@/wallet/signing/walletAuthorization';
import { resolveSocialWalletOwnedAddress } from './resolveSocialWalletOwnedAddress';

interface SocialWalletSigning {
  /** Also ends with the wallet's session. */
  readonly scope: WalletAuthorizationScope;
  readonly signer: SocialWalletSigner;
  readonly api: RedPacketApi;
}

/** What the service says that all its texts name, and who may spend. */
export async function readSocialWalletAuthority(scope: MoneyScope) {
  // The three answers are fetched together, and one failure fails the whole. The spend address is
  // undefined where the wallet has none.
  const api = redPacketApi(scope);
  const [{ environment }, { spendAddress }, { custodyAddress }] = await Promise.all([
    api.getConfig(),
    api.getWallet(),
    api.getDepositConfig(),
  ]);
  return { environment, custodyAddress, spendAddress: spendAddress?.toLowerCase() };
}

/** All that the texts to be signed must agree with. Only an opening lets another account spend. */
export async function prepareSocialWalletSigning(
  outerScope: WalletAuthorizationScope,
  { isOpening = false } = {},
): Promise<SocialWalletSigning> {
  const session = await ensureWalletCoreSessionScope();
  // Compares the session by identity, so even a new session with equal contents ends this work.
  const requireCurrent = () => {
    outerScope.requireCurrent();
    if (getWalletCoreSessionScope() !== session) throw new Error('SOCIAL_WALLET_SCOPE_CHANGED');
  };
  requireCurrent();
  // From here on the stricter check replaces the outer one, so the requests, the address lookup
  // and the signing all stop when the session changes.
  const scope = { ...outerScope, requireCurrent };
  const { userId, address } = scope;
  const { spendAddress, ...authority } = await readSocialWalletAuthority(scope);
  // An exact comparison with an address that was put in lower case, so `address` must be in lower
  // case to match. A wallet without a spend address fails here too, unless this is an opening.
  if (!isOpening && spendAddress !== address) {
    throw new Error('SOCIAL_WALLET_WRONG_SPEND_WALLET');
  }
  // These two ids come from the session. The `accountId` in `scope` is a different value, and it
  // is the one that picks the signing key below; the signer carries the session's.
  const { accountId, deviceId } = session;
  if (!scope.walletId || !scope.accountId || !accountId || !deviceId) {
    throw new Error('SOCIAL_WALLET_WALLET_NOT_BOUND');
  }
  const walletAddressId = await resolveSocialWalletOwnedAddress(scope, address);
  const owner = { userId, address, walletAddressId, accountId, deviceId };
  return { scope, signer: { ...owner, ...authority }, api: redPacketApi(scope) };
}

/** Only for a challenge that was checked. */
export async function signSocialWalletChallenge(
  { walletId, accountId, address, requireCurrent }: WalletAuthorizationScope,
  { walletAddressId, challengeId, message, expiresAt }: SocialWalletChallenge,
  authentication: WalletAuthentication,
): Promise<SocialWalletOpeningProof> {
  const signature = await signWalletOwnershipChallenge({
    accountId,
    walletId,
    expectedAddress: address,
    message,
    authentication,
    requireCurrent,
  });
  // Signing takes time, so the account and session may have changed and the challenge may have run
  // out. A challenge that expires at exactly the present millisecond already counts as expired.
  requireCurrent();
  if (Date.parse(expiresAt) <= clock.now()) throw new Error('SOCIAL_WALLET_CHALLENGE_EXPIRED');
  return { walletAddressId, challengeId, signature };
}

type Unlocking = Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'>;

/** The owner's word for one packet; each try at the PIN signs a text of its own. */
export async function authorizeRedPacket(
  { scopeForCurrent, authenticate }: Unlocking,
  request: RedPacketDraftInput,
): Promise<RedPacketSendingProof> {
  // Runs once, before the user is asked to authenticate, so a wrong or unbound wallet fails
  // without a prompt.
  const { scope, signer, api } = await prepareSocialWalletSigning(scopeForCurrent());
  const { walletAddressId } = signer;
  return authenticate(async (authentication) => {
    // Asked for inside the callback, so that a repeated call gets a new challenge rather than one
    // that may have expired.
    const challenge = await api.sendChallenge({ ...request, walletAddressId });
    requireRedPacketChallenge(challenge, signer, request);
    const proof = await signSocialWalletChallenge(scope, challenge, authentication);
    // The salt comes from the challenge, not from the request, and has to travel on with the
    // signature.
    return { ...request, ...proof, passwordSalt: challenge.passwordSalt };
  });
}

/** The owner's word that the selected account may spend from the social wallet. */
export async function authorizeWalletOpening({
  scopeForCurrent,
  authenticate,
}: Unlocking): Promise<SocialWalletOpeningProof> {
  const prepared = await prepareSocialWalletSigning(scopeForCurrent(), { isOpening: true });
  const { scope, signer, api } = prepared;
  return authenticate(async (authentication) => {
    // Unlike for a packet, the request names just the address id. The check then ties the answer
    // to the purpose of opening and to this signer's address.
    const challenge = await api.openChallenge(signer.walletAddressId);
    const { address } = signer;
    requireSocialWalletChallenge(challenge, signer, 'social-wallet-open', { address });
    return signSocialWalletChallenge(scope, challenge, authentication);
  });
}
