/*
 * Talks to the funds service with a device token, either to resume a session or to sign in by a
 * challenge. Signing in takes two calls: the parsed challenge of the first, signed by the wallet
 * outside this module, is what the second trades for a session. Ids and signatures are checked
 * before a request is sent, and sessions and challenges are parsed against the scope's address
 * before they are returned.
 */
import type { TicketFundsSession } from './ticketFunds';
import {
  parseTicketFundsChallenge,
  parseTicketFundsSession,
  requireFundsRecord,
  type TicketFundsChallenge,
} from './ticketFundsRecords';
import { ticketFundsRequest } from './ticketFundsRequest';
import type { TicketFundsScope } from './ticketFundsScope';

const WALLET_ADDRESS_ID = /^[1-9]\d*$/;
const SIGNATURE = /^0x[\da-f]{130}$/i;

/** "empty" for an address without a funds account, null when its owner must sign in. */
export async function resumeTicketFundsSession(
  scope: TicketFundsScope,
  deviceToken: string,
  walletAddressId: string,
): Promise<TicketFundsSession | 'empty' | null> {
  const body = { walletAddressId: toNumericId(walletAddressId) };
  const answer = requireFundsRecord(await ticketFundsRequest(scope, 'session', deviceToken, body));
  const { emptyAccount, verificationRequired, session } = answer;
  const isEmpty = emptyAccount === true;
  if (isEmpty && verificationRequired === false && session === null) return 'empty';
  if (!isEmpty && verificationRequired === true && session === null) return null;
  // What is left must be a session with no verification open. An empty account that also asks for
  // verification, for example, passes both returns above and ends here.
  if (isEmpty || verificationRequired !== false) throw new Error('TICKET_FUNDS_INVALID_RESPONSE');
  return parseTicketFundsSession(session, scope.address);
}

export async function requestTicketFundsChallenge(
  scope: TicketFundsScope,
  deviceToken: string,
  walletAddressId: string,
): Promise<TicketFundsChallenge> {
  // The same number goes into the request and into the check of the answer, so a challenge for
  // another wallet address is refused.
  const id = toNumericId(walletAddressId);
  const body = { walletAddressId: id };
  const answer = await ticketFundsRequest(scope, 'challenge', deviceToken, body);
  return parseTicketFundsChallenge(answer, scope.address, id);
}

/** Trades the owner's signature of the challenge's message for a session. */
export async function completeTicketFundsLogin(
  scope: TicketFundsScope,
  deviceToken: string,
  challenge: TicketFundsChallenge,
  signature: string,
): Promise<TicketFundsSession> {
  // It may have expired while the owner was asked.
  const { address } = scope;
  const { challengeId } = parseTicketFundsChallenge(challenge, address, challenge.walletAddressId);
  if (!SIGNATURE.test(signature)) throw new Error('TICKET_FUNDS_INVALID_SIGNATURE');
  const body = { challengeId, signature };
  return parseTicketFundsSession(
    await ticketFundsRequest(scope, 'complete', deviceToken, body),
    address,
  );
}

/** The wallet registry's ids are texts; the funds service counts. */
function toNumericId(walletAddressId: string): number {
  const id = Number(walletAddressId);
  // Number() alone would turn "012" into 12 and "1e3" into 1000; the pattern refuses both. The
  // other test refuses digits too many to stay exact.
  if (!WALLET_ADDRESS_ID.test(walletAddressId) || !Number.isSafeInteger(id)) {
    throw new Error('TICKET_FUNDS_INVALID_WALLET_ID');
  }
  return id;
}
