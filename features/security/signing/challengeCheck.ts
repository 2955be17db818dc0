/*
 * Decides whether a challenge may be signed, and throws if not. Both validators take the same
 * path: readTarget checks the challenge against the signer, rebuilds the whole message and
 * compares it, then returns the parsed target; requireEqualTarget compares that with a target
 * built from what the app itself knows. Nothing is returned on success, so a caller must run the
 * validator before it signs. The order matters within a validator too, as the ids are turned into
 * numbers on the strength of readTarget's checks.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { ownershipExpiry } from '@/wallet/signing/ownershipExpiry';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { SecurityActionRequest } from '../records/securityAction';
import type { SecurityChallenge } from '../records/securityChallenge';
import { validSecurityNetwork } from '../records/securityNetwork';
import type { SecurityReviewRequest } from '../records/securityRecoveryReview';

/** In whose name the wallet signs: the messaging identity's, or the social wallet's. */
export type SecurityAuthority =
  | { identitySigning: true; environment: string }
  | { identitySigning?: undefined; environment: string; custodyAddress: string };

/** Who signs, as the app knows it; ids are decimal texts. */
export interface SecuritySigner {
  socialAccountId: string;
  accountId: string;
  deviceId: string;
  sessionId: string;
  walletAddressId: number;
  address: string;
  authority: SecurityAuthority;
}

/**
 * Flat values only, because requireEqualTarget compares with `===`, which two separate objects
 * never pass.
 */
type Target = Record<string, string | number | boolean>;

const ID = /^[1-9]\d{0,18}$/;
const CHALLENGE_ID = /^[\da-f]{64}$/;
const ADDRESS = /^0x[\da-f]{40}$/i;

/** Fails unless a signature is good for this action only. */
export function validateSecurityActionChallenge(
  challenge: SecurityChallenge,
  signer: SecuritySigner,
  request: SecurityActionRequest,
  currentNetwork: string | undefined,
): void {
  const target = readTarget(challenge, signer);
  // Without this, an unknown network '' would match a target that says '' as well.
  if (!validSecurityNetwork(currentNetwork)) throw mismatch();
  const { requestId, action, version, targetDeviceId, targetSessionId } = request;
  const { recoveryRequestId, reason, evidenceRef } = request;
  // Absent fields must leave no name behind, since names are counted. Ids are left out when
  // undefined, texts also when empty: with `reason` '' the expected target has no `reason`, and a
  // challenge that says `"reason":""` has one name too many.
  requireEqualTarget(target, {
    ...targetScope(signer.authority),
    socialAccountId: Number(signer.socialAccountId),
    accountId: Number(signer.accountId),
    deviceId: Number(signer.deviceId),
    sessionId: Number(signer.sessionId),
    signatureWalletAddress: signer.address.toLowerCase(),
    requestId,
    action,
    version,
    ...(targetDeviceId !== undefined && { targetDeviceId }),
    ...(targetSessionId !== undefined && { targetSessionId }),
    ...(recoveryRequestId && { recoveryRequestId }),
    ...(reason && { reason }),
    ...(evidenceRef && { evidenceRef }),
    network: currentNetwork,
  });
}

/** Fails unless a signature is good for this word on another account's recovery only. */
export function validateSecurityRecoveryReviewChallenge(
  challenge: SecurityChallenge,
  signer: SecuritySigner,
  request: SecurityReviewRequest,
  version: number,
): void {
  const target = readTarget(challenge, signer);
  const { targetSocialAccountId, requestId, approve, reason, evidenceRef } = request;
  // Nobody decides on their own recovery, and the texts must not be empty. The limits of 96 and
  // 160 are those of parseSecurityRecoveryReview.
  const isSound =
    Number.isSafeInteger(targetSocialAccountId) &&
    targetSocialAccountId >= 1 &&
    targetSocialAccountId !== Number(signer.socialAccountId) &&
    hasLength(requestId, 96) &&
    hasLength(reason, 160) &&
    hasLength(evidenceRef, 160);
  if (!isSound) throw mismatch();
  // The signer's ids go in under reviewer names here, and `version` comes as a parameter because
  // the request has none.
  requireEqualTarget(target, {
    ...targetScope(signer.authority),
    action: 'review_recovery',
    reviewerSocialAccountId: Number(signer.socialAccountId),
    reviewerDeviceId: Number(signer.deviceId),
    reviewerSessionId: Number(signer.sessionId),
    version,
    targetSocialAccountId,
    requestId,
    approve,
    reason,
    evidenceRef,
  });
}

/** What the text says it is good for, once everything else in it is as it must be. */
function readTarget(challenge: SecurityChallenge, signer: SecuritySigner): Record<string, unknown> {
  const { challengeId, message, target, walletAddressId, expiresAt } = challenge;
  const address = signer.address.toLowerCase();
  const { socialAccountId, accountId, deviceId, sessionId, authority } = signer;
  const ids = [socialAccountId, accountId, deviceId, sessionId];
  // The end as the message writes it. The rebuilt message must use that very wording, as the same
  // moment can be written with Z or with +08:00.
  const expiry = ownershipExpiry(message, expiresAt);
  // Ids must survive the step to a number: '9007199254740993' would turn into 9007199254740992,
  // and is refused. A challenge that ends at this very moment is too late, and an unreadable end
  // gives NaN, which fails the comparison too.
  const isSound =
    CHALLENGE_ID.test(challengeId) &&
    walletAddressId === signer.walletAddressId &&
    ADDRESS.test(address) &&
    challenge.address.toLowerCase() === address &&
    Date.parse(expiresAt) > clock.now() &&
    ids.every((id) => ID.test(id) && Number.isSafeInteger(Number(id))) &&
    (authority.identitySigning || ADDRESS.test(authority.custodyAddress)) &&
    hasLength(authority.environment, 128);
  if (!isSound || expiry === null) throw mismatch();
  // Building the whole text anew and comparing it leaves no room for an added line or a changed
  // word, which a search for single parts would miss.
  const expected = ownershipMessage(
    OWNERSHIP_TITLES.social,
    { accountId, deviceId, sessionId, addressId: String(walletAddressId), address },
    { operation: 'social-security', target, expiresAt: expiry, challengeId },
  );
  const fields = parseJson(target);
  // A line break within the target would let it hold lines of its own.
  if (message !== expected || target.includes('\n') || !isRecord(fields)) throw mismatch();
  return fields;
}

/**
 * The two authorities have different domains, so a target made for one never equals that of the
 * other. The social wallet's also names its custody address, in lower case.
 */
function targetScope(authority: SecurityAuthority): Target {
  const { environment } = authority;
  const protocolVersion = 1;
  if (authority.identitySigning) {
    return { protocolVersion, environment, domain: 'zanthorel.social.identity.security' };
  }
  const custodyAddress = authority.custodyAddress.toLowerCase();
  return { protocolVersion, environment, domain: 'zanthorel.social.security', custodyAddress };
}

function requireEqualTarget(target: Record<string, unknown>, expected: Target): void {
  const names = Object.keys(target);
  // With equal counts, finding every name of the target in the expected one means that both have
  // the same names. hasOwn keeps inherited names such as `toString` from counting. Values must
  // agree in type: '42' is not 42.
  const isEqual =
    names.length === Object.keys(expected).length &&
    names.every((name) => Object.hasOwn(expected, name) && target[name] === expected[name]);
  if (!isEqual) throw mismatch();
}

function hasLength(text: string, maxLength: number): boolean {
  return text.length >= 1 && text.length <= maxLength;
}

/**
 * One text for every failed check, so a caller cannot tell which it was.
 */
function mismatch(): Error {
  return new Error('ACCOUNT_SECURITY_CHALLENGE_MISMATCH');
}
