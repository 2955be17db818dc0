/*
 * Asks the service to mail a code to an address and then to check the code that the user typed.
 * Input is tested before anything is sent, and answers are tested before they are used. Both steps
 * go through one request function, which picks the route by the kind of email and makes sure that
 * the wallet's owner is still the same before and after the call.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import type { AppLanguage } from '@/config/preferences';
import { clock } from '@/platform/clock/clock';
import type { EmailVerificationScope } from '../launch/emailScope';
import { PELVASTRA_API_ROOT, requirePelvastraWalletOwner } from '../launch/stockWallet';

export const WALLET_EMAIL_ROOT = '/wallet-app/v1/wallet-email';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const CHALLENGE_ID = /^[\w-]{16,128}$/;
const CODE = /^\d{6}$/;
const MAX_RESEND_SECONDS = 3600;

/** A code that was mailed. */
export interface EmailChallenge {
  challengeId: string;
  expiresAt: string;
  resendAfterSeconds: number;
}

export function normalizePelvastraEmail(text: string): string | null {
  const email = text.trim().toLowerCase();
  return email.length <= 254 && EMAIL.test(email) ? email : null;
}

export async function requestPelvastraEmailCode(
  scope: EmailVerificationScope,
  text: string,
  language: AppLanguage,
  requireCurrent: () => void,
): Promise<EmailChallenge> {
  const email = normalizePelvastraEmail(text);
  const domain = email?.slice(email.lastIndexOf('@') + 1) ?? '';
  // The match is exact: allowing "mail.example" doesn't allow "sub.mail.example". The domain is in
  // lower case by now, so the allowed ones must be too.
  if (!scope.allowedDomains.includes(domain)) throw new Error('PELVASTRA_EMAIL_INVALID');
  const answer = await emailRequest(scope, 'code', { email }, requireCurrent, language);
  const challenge = readChallenge(answer);
  if (!challenge) throw new Error('PELVASTRA_EMAIL_CHALLENGE_INVALID');
  return challenge;
}

export async function verifyPelvastraEmailCode(
  scope: EmailVerificationScope,
  challengeId: string,
  code: string,
  requireCurrent: () => void,
): Promise<void> {
  const isSound = CHALLENGE_ID.test(challengeId) && CODE.test(code);
  if (!isSound) throw new Error('PELVASTRA_EMAIL_CODE_INVALID');
  const answer = await emailRequest(scope, 'verify', { challengeId, code }, requireCurrent);
  // Only a literal true counts. This error has no message of its own in
  // describeWalletEmailFailure, unlike the one for a malformed code above.
  if (!isRecord(answer) || answer.verified !== true) {
    throw new Error('PELVASTRA_EMAIL_VERIFY_INVALID');
  }
}

async function emailRequest(
  { owner, baseUrl, walletAddressId, walletEmail }: EmailVerificationScope,
  step: 'code' | 'verify',
  fields: object,
  requireCaller: () => void,
  acceptLanguage?: AppLanguage,
): Promise<unknown> {
  const requireCurrent = () => requirePelvastraWalletOwner(owner, requireCaller);
  requireCurrent();
  const root = walletEmail ? WALLET_EMAIL_ROOT : `${PELVASTRA_API_ROOT}/email`;
  const answer = await authorizedRequest(`${root}/${step}`, {
    method: 'POST',
    baseUrl,
    body: { walletAddressId, ...fields },
    acceptLanguage,
    privateBody: true,
    requireCurrent,
  });
  // The owner may have changed while the request was out; the answer must not reach another one.
  requireCurrent();
  return answer;
}

function readChallenge(answer: unknown): EmailChallenge | null {
  if (!isRecord(answer)) return null;
  const { challengeId, expiresAt, resendAfterSeconds } = answer;
  // An unreadable date parses to NaN, which fails the comparison and is refused like a past one.
  // For the resend delay 0 and 3600 pass, while -1, 1.5 and 3601 don't.
  const isSound =
    typeof challengeId === 'string' &&
    CHALLENGE_ID.test(challengeId) &&
    typeof expiresAt === 'string' &&
    Date.parse(expiresAt) > clock.now() &&
    typeof resendAfterSeconds === 'number' &&
    Number.isInteger(resendAfterSeconds) &&
    resendAfterSeconds >= 0 &&
    resendAfterSeconds <= MAX_RESEND_SECONDS;
  return isSound ? { challengeId, expiresAt, resendAfterSeconds } : null;
}
