/*
 * Turns the service's answers about a security action into checked records, or throws. The
 * `accepted` flag decides the path: true leads to a result with the account's overview, false lets
 * parseChallenge return a text to sign. The request id passes in from the caller, so an answer to
 * some other request is not mistaken for this one. A challenge is checked here for form and
 * length; whether its text names the wanted action is decided in validateSecurityActionChallenge.
 */
import {
  type SecurityAcceptedRequest,
  type SecurityActionRequest,
  sameSecurityActionIntent,
} from './securityAction';
import {
  securityFlag,
  securityInvalid,
  securityObject,
  securityPositiveCount,
  securityText,
} from './securityFields';
import { parseSecurityOverview, type SecurityOverview } from './securityOverview';

const CHALLENGE_ID = /^[\da-f]{64}$/;
const ADDRESS = /^0x[\da-f]{40}$/i;

/** What became of an action that was asked for. */
export interface SecurityRequestResult {
  requestId: string;
  accepted: boolean;
  overview: SecurityOverview;
  acceptedRequest?: SecurityAcceptedRequest;
}

export interface AcceptedSecurityRequest extends SecurityRequestResult {
  accepted: true;
  acceptedRequest: SecurityAcceptedRequest;
}

/** A text to sign. Nobody has checked yet what it says. */
export interface SecurityChallenge {
  accepted: false;
  challengeId: string;
  message: string;
  expiresAt: string;
  walletAddressId: number;
  address: string;
  /** JSON: what the signature is good for. */
  target: string;
}

export function parseRequestResult(response: unknown, requestId: string): SecurityRequestResult {
  const record = securityObject(response);
  const accepted = securityFlag(record.accepted);
  const overview = parseSecurityOverview(record.overview);
  const { acceptedRequest } = overview;
  // The answer must repeat the request id, and an accepted one must repeat it in its overview too.
  // For 'r1', an overview that names 'r2' throws when `accepted` is true but passes when it is
  // false.
  const isSound =
    record.requestId === requestId && (!accepted || acceptedRequest?.requestId === requestId);
  if (!isSound) throw securityInvalid();
  return { requestId, accepted, overview, ...(acceptedRequest && { acceptedRequest }) };
}

/** There is nothing to sign where the service has accepted the request before. */
export function parseChallenge(
  response: unknown,
  requestId: string,
): SecurityChallenge | AcceptedSecurityRequest {
  const record = securityObject(response);
  if (securityFlag(record.accepted)) {
    const { overview, acceptedRequest } = parseRequestResult(response, requestId);
    // parseRequestResult has already thrown in this case; the test narrows the optional field to
    // the type that the return needs.
    if (!acceptedRequest) throw securityInvalid();
    return { requestId, accepted: true, overview, acceptedRequest };
  }
  const expiresAt = securityText()(record.expiresAt);
  // Looser than securityTime: a text that Date.parse understands will do, even for a moment gone
  // by. The clock comes in with readTarget.
  if (Number.isNaN(Date.parse(expiresAt))) throw securityInvalid();
  return {
    accepted: false,
    challengeId: readForm(record.challengeId, CHALLENGE_ID),
    message: securityText(10_000)(record.message),
    expiresAt,
    walletAddressId: securityPositiveCount(record.walletAddressId),
    address: readForm(record.address, ADDRESS),
    target: securityText(8192)(record.target),
  };
}

/**
 * A missing acceptance fails in the same way as one for a different action.
 */
export function requireSameIntent(
  accepted: SecurityAcceptedRequest | undefined,
  request: SecurityActionRequest,
): void {
  if (!accepted || !sameSecurityActionIntent(accepted, request)) throw securityInvalid();
}

function readForm(value: unknown, form: RegExp): string {
  if (typeof value !== 'string' || !form.test(value)) throw securityInvalid();
  return value;
}
