/*
 * Obtains a wallet-signed proof for a change to a group. For an ordinary change the caller first
 * hashes the parameters, then asks for authorization with that hash; a provider finalization goes
 * without one and names the operation and its version instead. Both paths check their input, post
 * to the service through `challenge`, and hand the unread answer to `signGovernanceChallenge`
 * along with what it is expected to be about. Bad input throws before anything is sent.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { isEvmAddress } from '../../model/fieldChecks';
import type {
  ImGovernanceMutationInput,
  ImGovernanceProof,
} from '../../model/groups/governanceRecords';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';
import { groupPath } from './groupPath';
import {
  type ImGovernanceSigningContext,
  isGovernanceHash,
  signGovernanceChallenge,
} from './signGovernanceChallenge';

export type { ImGovernanceSigningContext };

/** What a signature is asked for; `parametersHash` ties it to one change. */
interface AuthorizationRequest {
  readonly objectId: string;
  readonly action: string;
  readonly parametersHash: string;
}

interface FinalizationRequest {
  readonly groupId: string;
  readonly operationId: string;
  readonly expectedVersion: number;
}

const TIMEOUT_MS = 15_000;
const MAX_ID = 128;
const LONE_SURROGATE = /^[\ud800-\udfff]$/;
/** The service's own JSON writes these as escapes, too. */
const ESCAPED = /[<>&\u2028\u2029]/g;

/** Of what is about to be sent; the service computes the same. */
export function imGovernanceParametersHash(
  objectId: string,
  action: string,
  { requestId, expectedVersion, ...texts }: Omit<ImGovernanceMutationInput, 'proof'>,
): string {
  // Zero is a valid version here, while a provider finalization starts at 1. NaN has to be
  // stopped, since JSON would write it as null and still yield a hash.
  if (!Number.isSafeInteger(expectedVersion) || expectedVersion < 0) {
    throw new Error('IM_GOVERNANCE_VERSION_INVALID');
  }
  const { targetUserId = '', reason = '', confirmation = '' } = texts;
  const all = [objectId, action, requestId, targetUserId, reason, confirmation];
  if (all.some(isBroken)) throw invalidParameters();
  // The hash covers this exact string, so the order of the keys counts as much as their values. A
  // text left out was set to '' above and hashes like an empty one. With ESCAPED, `<` (code 60,
  // hex 3c) becomes a backslash followed by u003c.
  const canonical = JSON.stringify({
    groupId: objectId,
    action,
    requestId,
    expectedVersion,
    targetUserId,
    reason,
    confirmation,
  }).replace(ESCAPED, (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`);
  return bytesToHex(sha256(utf8ToBytes(canonical)));
}

/** Has the user's wallet agree to a change. */
export async function requestImGovernanceAuthorization(
  { objectId, action, parametersHash }: AuthorizationRequest,
  context: ImGovernanceSigningContext,
): Promise<ImGovernanceProof> {
  const request = { objectId, action, parametersHash };
  if (!isGovernanceHash(parametersHash)) throw invalidParameters();
  const path = `${IM_ROOT}/governance/security/challenges`;
  return signGovernanceChallenge(await challenge(path, request, context), request, context);
}

/** The same for a change that waits for the groups' provider. */
export async function requestImProviderFinalizationAuthorization(
  { groupId, operationId, expectedVersion }: FinalizationRequest,
  context: ImGovernanceSigningContext,
): Promise<ImGovernanceProof> {
  const areIds = [groupId, operationId].every((id) => id.trim() !== '' && id.length <= MAX_ID);
  if (!areIds || !Number.isSafeInteger(expectedVersion) || expectedVersion < 1) {
    throw invalidParameters();
  }
  const path = groupPath(
    groupId,
    'governance',
    'provider-finalization',
    'reauthorize',
    'challenge',
  );
  const answer = await challenge(path, { operationId, expectedVersion }, context);
  // The signer gets the group and a fixed action to compare with, not the body that was posted.
  const expected = { objectId: groupId, action: 'finalize_reauth' };
  return signGovernanceChallenge(answer, expected, context);
}

async function challenge(
  path: string,
  request: object,
  context: ImGovernanceSigningContext,
): Promise<unknown> {
  const { expectedAddress, requireCurrent } = context;
  if (!isEvmAddress(expectedAddress)) throw invalidParameters();
  // Lower case gives one spelling for an address however its letters were cased. It comes after
  // the spread, so no field of the request can replace it.
  const json = { ...request, signingAddress: expectedAddress.toLowerCase() };
  return scopedImRequest({ requireCurrent }, path, { method: 'POST', json, timeout: TIMEOUT_MS });
}

/** Half a character has no bytes of its own, and so no hash. */
function isBroken(text: string): boolean {
  // Array.from splits by code point, so a whole pair stays one item of two units and fails the
  // one-unit pattern; only a half on its own matches.
  return Array.from(text).some((character) => LONE_SURROGATE.test(character));
}

function invalidParameters(): Error {
  return new Error('IM_GOVERNANCE_PARAMETERS_INVALID');
}
