/*
 * Checks an answer that grants mining access and copies out its three fields, or throws
 * MARUDO_MINING_INVALID_RESPONSE.
 */
import { isRecord } from '@/api/isRecord';

const MAX_LIFETIME_MS = 660_000;

export interface MiningGrant {
  accessToken: string;
  expiresAt: string;
  deviceId: string;
}

/** Takes only access that begins to run out now, for this very device. */
export function parseMiningGrant(answer: unknown, ownDeviceId: string, now: number): MiningGrant {
  const { accessToken, expiresAt, deviceId } = isRecord(answer) ? answer : {};
  // NaN makes both comparisons with `now` false, so a missing or unreadable date refuses the
  // grant.
  const expiry = typeof expiresAt === 'string' ? Date.parse(expiresAt) : Number.NaN;
  const isValid =
    typeof accessToken === 'string' &&
    /^[\w-]{43}$/.test(accessToken) &&
    expiry > now &&
    expiry <= now + MAX_LIFETIME_MS &&
    deviceId === ownDeviceId;
  if (!isValid) throw new Error('MARUDO_MINING_INVALID_RESPONSE');
  return { accessToken, expiresAt: String(expiresAt), deviceId: ownDeviceId };
}
