import { isRecord } from '@/api/isRecord';
import { isFilledText, toRecord } from './answers';
import { callImIdentity, type ImIdentityScope } from './identity';
import { type ConnectedImIdentity, isFutureDate, validateImIdentity } from './identityRecord';
import { imRequestFailureStatus } from './requestRecovery';

/** Which e-mail address can bring the user back to their messaging identity. */
export interface ImEmailStatus {
  readonly enabled: boolean;
  /** The device has an identity. */
  readonly connected: boolean;
  readonly bound: boolean;
  /** Of a connected identity. */
  readonly socialUid?: string;
  /** Once it is bound. */
  readonly email?: string;
  /** An earlier identity may take the place of the connected one. */
  readonly recoveryAllowed: boolean;
}

/** A code is on its way. */
export interface ImEmailCodeChallenge {
  readonly challengeId: string;
  readonly expiresAt: string;
  readonly resendAfterSeconds: number;
}

const MAX_EMAIL_LENGTH = 254;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const CHALLENGE_ID = /^[0-9a-f]{64}$/;
const CODE = /^[0-9]{6}$/;
const MAX_RESEND_SECONDS = 3600;

/** Null when the service knows no e-mail identities. */
export async function getImEmailStatus(scope: ImIdentityScope): Promise<ImEmailStatus | null> {
  try {
    return parseEmailStatus(await callImIdentity(scope, '/email'));
  } catch (error) {
    if (imRequestFailureStatus(error) === 404) return null;
    throw error;
  }
}

export function normalizeImEmail(text: string): string {
  const email = text.trim().toLowerCase();
  if (email.length > MAX_EMAIL_LENGTH || !EMAIL.test(email)) {
    throw new Error('IM_EMAIL_INVALID_EMAIL');
  }
  return email;
}

/** Sends a code to the address that belongs to the identity sought; `locale` is the app's. */
export async function requestImEmailCode(
  { email, locale }: { email: string; locale: string },
  scope: ImIdentityScope,
): Promise<ImEmailCodeChallenge> {
  const json = {
    operation: 'recover',
    email: normalizeImEmail(email),
    locale: locale.startsWith('zh') ? 'zh-CN' : 'en-US',
    preferredLocale: locale,
  };
  const answer = await callImIdentity(scope, '/email/code', { method: 'POST', json });
  const { challengeId, expiresAt, resendAfterSeconds } = toRecord(answer);
  if (!isChallengeId(challengeId) || !isFutureDate(expiresAt) || !isWait(resendAfterSeconds)) {
    throw new Error('IM_EMAIL_INVALID_CHALLENGE');
  }
  return { challengeId, expiresAt, resendAfterSeconds };
}

/** The right code makes the device the identity that the address belongs to. */
export async function verifyImEmailCode(
  challengeId: string,
  code: string,
  scope: ImIdentityScope,
): Promise<ConnectedImIdentity> {
  if (!isChallengeId(challengeId) || !CODE.test(code)) throw new Error('IM_EMAIL_INVALID_CODE');
  const json = { challengeId, code };
  const answer = await callImIdentity(scope, '/email/verify', { method: 'POST', json });
  const identity = validateImIdentity(answer);
  if (!identity.connected) throw invalidResponse();
  return identity;
}

function parseEmailStatus(answer: unknown): ImEmailStatus {
  if (!isRecord(answer)) throw invalidResponse();
  const { enabled, connected, bound, socialUid, email, recoveryAllowed = false } = answer;
  const areFlags =
    typeof enabled === 'boolean' &&
    typeof connected === 'boolean' &&
    typeof bound === 'boolean' &&
    typeof recoveryAllowed === 'boolean';
  if (!areFlags) throw invalidResponse();
  const isSound =
    (connected ? isFilledText(socialUid) : !socialUid && !bound) &&
    (!bound || isFilledText(email)) &&
    (!recoveryAllowed || (connected && !bound));
  if (!isSound) throw invalidResponse();
  return {
    enabled,
    connected,
    bound,
    recoveryAllowed,
    ...(isFilledText(socialUid) && { socialUid }),
    ...(bound && isFilledText(email) && { email }),
  };
}

function invalidResponse(): Error {
  return new Error('IM_EMAIL_INVALID_RESPONSE');
}

function isChallengeId(value: unknown): value is string {
  return typeof value === 'string' && CHALLENGE_ID.test(value);
}

function isWait(value: unknown): value is number {
  return Number.isInteger(value) && Number(value) >= 0 && Number(value) <= MAX_RESEND_SECONDS;
}
