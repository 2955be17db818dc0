/*
 * Checks the service's answer to a withdrawal before anything is signed. The plan is rebuilt here
 * from the confirmed terms and the identity, and both the plan and the message in the answer must
 * equal what this device works out by itself. The answer therefore contributes only the
 * challenge's id and its expiry, each checked for form. The message that comes back is the one
 * that was compared, along with the time until which it holds.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import { isInstant } from './readWithdrawalHistory';
import { invalidWithdrawal, type WithdrawalTerms } from './withdrawalRecords';

const CHALLENGE_ID = /^[\da-f]{64}$/;

/** Who signs, and in which session. */
export interface WithdrawalIdentity {
  /** The registry's id of the address. */
  id: string;
  address: string;
  externalUid: string;
  accountId: string;
  deviceId: string;
  sessionId: string;
}

export interface WithdrawalChallenge {
  id: string;
  /** What the wallet's owner signs, to the letter. */
  message: string;
  /** In milliseconds since the epoch. */
  expires: number;
}

/** Nothing is signed but the very withdrawal that the user has confirmed. */
export function readWithdrawalChallenge(
  value: unknown,
  terms: WithdrawalTerms,
  identity: WithdrawalIdentity,
): WithdrawalChallenge {
  if (!isRecord(value) || !isRecord(value.plan)) throw invalidWithdrawal();
  const { challengeId, expiresAt, plan, message } = value;
  const expected = planOf(terms, identity);
  // The equal number of keys keeps out extra fields, the comparison keeps out missing or changed
  // ones. The order of the answer's keys doesn't matter, as the digest is taken from `expected`.
  // The address id is compared apart because the plan holds the address itself, not its id.
  const isAgreed =
    terms.destinationAddressId === identity.id &&
    Object.keys(plan).length === Object.keys(expected).length &&
    Object.entries(expected).every(([name, field]) => plan[name] === field);
  // A challenge that expires at this very millisecond is already too late.
  const isTimely = isInstant(expiresAt) && Date.parse(expiresAt) > clock.now();
  const isKnown = typeof challengeId === 'string' && CHALLENGE_ID.test(challengeId);
  if (!isAgreed || !isTimely || !isKnown) throw invalidWithdrawal();
  const { accountId, deviceId, sessionId, address, id: addressId } = identity;
  const expectedMessage = ownershipMessage(
    OWNERSHIP_TITLES.stocks,
    { accountId, deviceId, sessionId, address, addressId },
    {
      operation: 'pelvastra-withdrawal-create',
      target: `pelvastra:${sha256Hex(terms.partnerRequestNo)}:${sha256Hex(JSON.stringify(expected))}`,
      expiresAt,
      challengeId,
    },
  );
  if (message !== expectedMessage) throw invalidWithdrawal();
  return { id: challengeId, message, expires: Date.parse(expiresAt) };
}

/** The fields keep their order: the message holds the digest of their text. */
function planOf(terms: WithdrawalTerms, identity: WithdrawalIdentity): Record<string, string> {
  const { userCode, partnerRequestNo, source, assetId, blockchain, amount } = terms;
  const { contractNo, pledgeAmount } = terms;
  // Absent fields are left out, not set to undefined: such a key would count in the comparison of
  // lengths. A plan without them has eight fields, one with both has ten.
  return {
    externalUid: identity.externalUid,
    userCode,
    partnerRequestNo,
    source,
    assetId,
    blockchain,
    amount,
    toAddress: identity.address,
    ...(contractNo !== undefined && { contractNo }),
    ...(pledgeAmount !== undefined && { pledgeAmount }),
  };
}
