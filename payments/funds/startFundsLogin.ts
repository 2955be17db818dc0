/*
 * Prepares a login to the funds account and returns a function that finishes it with the user's
 * authentication. The prepared context is kept in the closure, so a second try with another
 * credential starts from it. Each try asks for a new challenge, checks that it names this device,
 * has the wallet sign it, trades the signature for a session and saves that session before handing
 * it out.
 */
import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import {
  prepareTicketFundsLogin,
  type TicketFundsLoginContext,
  type TicketFundsLoginRequest,
  withFreshDeviceSession,
} from './prepareTicketFundsLogin';
import { saveTicketFundsSession } from './savedTicketFundsSession';
import type { TicketFundsSession } from './ticketFunds';
import { completeTicketFundsLogin, requestTicketFundsChallenge } from './ticketFundsLogin';

/** Signs in with what the user has just given; may be tried again. */
export type ProveOwnership = (authentication: WalletAuthentication) => Promise<TicketFundsSession>;

export async function startFundsLogin(request: TicketFundsLoginRequest): Promise<ProveOwnership> {
  const { requireCurrent } = request;
  const prepare = () => prepareTicketFundsLogin(request);
  let context = await withFreshDeviceSession(requireCurrent, prepare);
  return (authentication) =>
    withFreshDeviceSession(requireCurrent, async (isRepeated) => {
      // The context carries a device token, so a repeated run prepares a new one, which later
      // tries then use as well.
      if (isRepeated) context = await prepare();
      return completeTicketFundsProof(context, authentication);
    });
}

async function completeTicketFundsProof(
  context: TicketFundsLoginContext,
  authentication: WalletAuthentication,
): Promise<TicketFundsSession> {
  const { accountId, walletId, walletAddressId, deviceToken, device, scope } = context;
  const challenge = await requestTicketFundsChallenge(scope, deviceToken, walletAddressId);
  // Must come before the signing: the parser accepts any positive account, device and session
  // number.
  requireOwnDevice(challenge.message, device);
  const signature = await signWalletOwnershipChallenge({
    accountId,
    walletId,
    expectedAddress: scope.address,
    message: challenge.message,
    authentication,
    requireCurrent: scope.requireCurrent,
  });
  const session = await completeTicketFundsLogin(scope, deviceToken, challenge, signature);
  await saveTicketFundsSession(scope, session);
  return session;
}

/** A text that names another device session would sign that one in. */
function requireOwnDevice(message: string, device: WalletCoreSessionScope): void {
  const { accountId, deviceId, sessionId } = device;
  // The first three lines are the title, the operation and the target, which the parser has
  // already matched.
  const [account, deviceLine, session] = message.split('\n').slice(3);
  // A device that knows no session id of its own is held to the account and device lines alone.
  const isOwn =
    account === `Account: ${accountId}` &&
    deviceLine === `Device: ${deviceId}` &&
    (sessionId === null || session === `Session: ${sessionId}`);
  if (!isOwn) throw new Error('TICKET_FUNDS_CHALLENGE_MISMATCH');
}
