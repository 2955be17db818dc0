import {
  optionalField,
  securityChoice,
  securityId,
  securityInvalid,
  securityObject,
  securityPositiveCount,
  securityText,
} from './securityFields';

export const ACCOUNT_SECURITY_ACTIONS = [
  'enroll',
  'verify_network',
  'approve_device',
  'revoke_device',
  'revoke_session',
  'freeze',
  'unfreeze',
  'recovery_request',
  'recovery_confirm',
] as const;

export type SecurityAction = (typeof ACCOUNT_SECURITY_ACTIONS)[number];

/** What the user asks for. */
export interface SecurityActionInput {
  action: SecurityAction;
  targetDeviceId?: string;
  targetSessionId?: string;
  reason?: string;
  evidenceRef?: string;
  recoveryRequestId?: string;
}

/** The order of its keys is that of the JSON that is sent and stored. */
export interface SecurityActionRequest {
  action: SecurityAction;
  /** Of the security state that the user saw. */
  version: number;
  /** By it the service does the same thing only once. */
  requestId: string;
  targetDeviceId?: number;
  targetSessionId?: number;
  reason?: string;
  evidenceRef?: string;
  recoveryRequestId?: string;
}

/** What the service has taken on. */
export type SecurityAcceptedRequest = SecurityActionRequest;

const REQUEST_ID = /^[\w.:-]{1,96}$/;
const ACCEPTED_KEYS = new Set([
  'requestId',
  'action',
  'version',
  'targetDeviceId',
  'targetSessionId',
  'recoveryRequestId',
  'reason',
  'evidenceRef',
]);

export function isSecurityRequestId(value: unknown): value is string {
  return typeof value === 'string' && REQUEST_ID.test(value);
}

export function securityActionRequest(
  input: SecurityActionInput,
  version: number,
  requestId: string,
): SecurityActionRequest {
  const { action, targetDeviceId, targetSessionId, reason, evidenceRef, recoveryRequestId } = input;
  const isSound =
    ACCOUNT_SECURITY_ACTIONS.includes(action) &&
    Number.isSafeInteger(version) &&
    version >= 1 &&
    isSecurityRequestId(requestId) &&
    isShortText(reason, 160) &&
    isShortText(evidenceRef, 160) &&
    isShortText(recoveryRequestId, 96);
  if (!isSound) throw new Error('ACCOUNT_SECURITY_INVALID_ACTION');
  return {
    action,
    version,
    requestId,
    ...(targetDeviceId !== undefined && { targetDeviceId: toTarget(targetDeviceId) }),
    ...(targetSessionId !== undefined && { targetSessionId: toTarget(targetSessionId) }),
    ...(reason !== undefined && { reason }),
    ...(evidenceRef !== undefined && { evidenceRef }),
    ...(recoveryRequestId !== undefined && { recoveryRequestId }),
  };
}

/** The version may rise between two attempts at the same thing. */
export function sameSecurityActionIntent(
  one: SecurityActionRequest,
  other: SecurityActionRequest,
): boolean {
  return (
    one.requestId === other.requestId &&
    one.action === other.action &&
    (one.targetDeviceId ?? 0) === (other.targetDeviceId ?? 0) &&
    (one.targetSessionId ?? 0) === (other.targetSessionId ?? 0) &&
    (one.recoveryRequestId ?? '') === (other.recoveryRequestId ?? '') &&
    (one.reason ?? '') === (other.reason ?? '') &&
    (one.evidenceRef ?? '') === (other.evidenceRef ?? '')
  );
}

/** A field that this app doesn't know could change what was accepted, so none is let through. */
export function parseSecurityAcceptedRequest(value: unknown): SecurityAcceptedRequest {
  const record = securityObject(value);
  const requestId = securityText(96)(record.requestId);
  const isSound = requestId !== '' && Object.keys(record).every((key) => ACCEPTED_KEYS.has(key));
  if (!isSound) throw securityInvalid();
  return {
    requestId,
    action: securityChoice(ACCOUNT_SECURITY_ACTIONS)(record.action),
    version: securityPositiveCount(record.version),
    ...optionalField(record, 'targetDeviceId', securityPositiveCount),
    ...optionalField(record, 'targetSessionId', securityPositiveCount),
    ...optionalField(record, 'recoveryRequestId', securityText(96)),
    ...optionalField(record, 'reason', securityText(160)),
    ...optionalField(record, 'evidenceRef', securityText(160)),
  };
}

function isShortText(value: unknown, maxLength: number): boolean {
  return value === undefined || (typeof value === 'string' && value.length <= maxLength);
}

function toTarget(id: string): number {
  const target = Number(securityId(id));
  if (!Number.isSafeInteger(target)) throw new Error('ACCOUNT_SECURITY_INVALID_TARGET');
  return target;
}
