/*
 * Reads and writes what the service knows about a card holder: the public configuration, identity,
 * verification codes, referrals and eligibility for a free card. Each function makes one request
 * through requestUCard and hands the untyped answer to a parser or checks it here, so callers get
 * typed records. Apart from the configuration, the calls use the access they are given and don't
 * check for a token themselves.
 */
import type { UCardLocale } from '../records/cardValues';
import { parseConfig, type UCardConfig } from '../records/config';
import { parseEligibility, type UCardEligibility } from '../records/eligibility';
import { parseIdentity, type UCardIdentity, type UCardRegistrationForm } from '../records/identity';
import { parseReferrals, type UCardReferrals } from '../records/referrals';
import { integer, invalid, record } from '../records/values';
import { readFound, requestUCard, type UCardAccess } from './ucardRequest';

export interface UCardCodeAnswer {
  expiresInSeconds: number;
  retryAfterSeconds: number;
}

/** Anybody may know what is on sale: no token goes out with it. */
export async function fetchUCardConfig(
  baseUrl: string,
  requireCurrent: () => void,
): Promise<UCardConfig> {
  return parseConfig(await requestUCard({ baseUrl, accessToken: '', requireCurrent }, '/config'));
}

/** Null before the holder has registered. */
export async function fetchUCardIdentity(access: UCardAccess): Promise<UCardIdentity | null> {
  // readFound gives null just for found false together with a null identity. With found true the
  // value goes on to parseIdentity; other combinations end in invalid().
  const identity = readFound(await requestUCard(access, '/identity'), 'identity');
  return identity === null ? null : parseIdentity(identity);
}

export async function registerUCardIdentity(
  access: UCardAccess,
  form: UCardRegistrationForm,
): Promise<UCardIdentity> {
  // Just these two fields of the form are sent. The email loses its outer spaces, while the code
  // goes out as typed.
  const { email, emailCode } = form;
  return parseIdentity(await requestUCard(access, '/identity', { email: email.trim(), emailCode }));
}

export async function sendUCardVerification(
  access: UCardAccess,
  channel: 'email',
  destination: string,
  locale: UCardLocale,
): Promise<UCardCodeAnswer> {
  const body = { channel, destination, locale };
  const answer = record(await requestUCard(access, '/verification/send', body));
  // An answer that doesn't plainly say the code was sent must not start a countdown.
  if (answer.sent !== true) invalid();
  return {
    expiresInSeconds: integer(answer.expiresInSeconds),
    retryAfterSeconds: integer(answer.retryAfterSeconds),
  };
}

export async function fetchUCardReferrals(access: UCardAccess, page = 1): Promise<UCardReferrals> {
  return parseReferrals(await requestUCard(access, `/referrals?page=${page}`));
}

export async function fetchUCardEligibility(access: UCardAccess): Promise<UCardEligibility> {
  return parseEligibility(await requestUCard(access, '/free-eligibility'));
}
