/*
 * Wraps the native device trust module and checks what it is asked to sign. Evidence is collected
 * first and sent by the caller; the server's challenge must then pass the parser here before its
 * message goes to the signer. The parser ties the message to the evidence, account, device and
 * session at hand.
 */
import { clock } from '@/platform/clock/clock';
import { deviceTrust } from '@/platform/native-modules/deviceTrust';
import { isRecord } from '../isRecord';
import type { WalletCoreSessionScope } from './sessionScope';

const PROTOCOL = 'ZANTHOREL-DEVICE-EVIDENCE-V1';
const MAX_MESSAGE_LENGTH = 6144;
const MAX_LIFETIME_MS = 180_000;

export type DeviceEvidence = Readonly<Record<string, unknown>>;

export interface DeviceEvidenceChallenge {
  challengeId: string;
  /** What the device signs. */
  message: string;
  expiresAt: string;
}

export function hasNativeDeviceTrust(): boolean {
  return deviceTrust !== null;
}

export async function collectNativeDeviceEvidence(): Promise<DeviceEvidence | null> {
  const evidence = await deviceTrust?.collect();
  return isRecord(evidence) ? evidence : null;
}

export async function signNativeDeviceEvidence(message: string): Promise<string> {
  if (!deviceTrust) throw new Error('NATIVE_DEVICE_TRUST_UNAVAILABLE');
  if (message.length > MAX_MESSAGE_LENGTH) throw new Error('DEVICE_TRUST_CHALLENGE_TOO_LARGE');
  return deviceTrust.signChallenge(message);
}

/** Refuses to have the device sign anything but its own evidence for its own session. */
export function parseEvidenceChallenge(
  value: unknown,
  evidence: DeviceEvidence,
  scope: WalletCoreSessionScope,
  sessionId: string,
): DeviceEvidenceChallenge {
  // A value that is no record yields undefined fields, which the check below refuses.
  const { challengeId, message, expiresAt } = isRecord(value) ? value : {};
  const isChallenge =
    typeof challengeId === 'string' &&
    /^[0-9a-f]{64}$/.test(challengeId) &&
    typeof message === 'string' &&
    message.length <= MAX_MESSAGE_LENGTH &&
    typeof expiresAt === 'string';
  // An unreadable date gives NaN, which fails both comparisons. With 120 seconds left a challenge
  // passes; with 200, or already expired, it is refused.
  const lifetime = isChallenge ? Date.parse(expiresAt) - clock.now() : Number.NaN;
  if (!isChallenge || !(lifetime > 0 && lifetime <= MAX_LIFETIME_MS)) {
    throw new Error('DEVICE_EVIDENCE_CHALLENGE_INVALID');
  }

  // Text that is not JSON throws the parser's own SyntaxError, not one of the codes used here.
  const content: unknown = JSON.parse(message);
  const { accountId, deviceId } = scope;
  // The ids inside the message may be numbers, hence `String` before comparing.
  const isOwn =
    isRecord(content) &&
    content.protocol === PROTOCOL &&
    content.nonce === challengeId &&
    content.expiresAt === expiresAt &&
    isRecord(content.identity) &&
    String(content.identity.AccountID) === accountId &&
    String(content.identity.DeviceID) === deviceId &&
    String(content.identity.SessionID) === sessionId &&
    echoes(content.evidence, evidence);
  if (!isOwn) throw new Error('DEVICE_EVIDENCE_CHALLENGE_SCOPE_MISMATCH');
  return { challengeId, message, expiresAt };
}

/**
 * Signals are compared one level down, because a parsed object is never `===` to the one sent.
 * Extra fields in the echo are allowed: sent `{a: 1}` matches `{a: 1, b: 2}`, but not `{b: 2}`.
 */
function echoes(echo: unknown, { signals, ...fields }: DeviceEvidence): boolean {
  const holds = (record: unknown, sent: unknown) =>
    isRecord(record) &&
    isRecord(sent) &&
    Object.entries(sent).every(([name, value]) => record[name] === value);
  return holds(echo, fields) && isRecord(echo) && holds(echo.signals, signals ?? {});
}
