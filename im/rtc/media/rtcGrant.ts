import { toRecord } from '@/im/requests/answers';
import { imRequest } from '@/im/requests/imRequest';
import { IM_ROOT } from '@/im/requests/requestPath';
import { clock } from '@/platform/clock/clock';
import { requireNativeRtc } from '@/platform/rtc/nativeRtc';
import type { RtcIceServer } from '@/platform/rtc/types';

/** A call by its reservation, or a live room. */
export type RtcTarget = { readonly reservationId: string } | { readonly roomId: string };

const ROLES = ['host', 'cohost', 'audience', 'participant'] as const;
export type RtcRole = (typeof ROLES)[number];

/** Lets one device into one room of the media server, for a while. Token and ICE servers are secrets. */
export interface RtcSessionGrant {
  readonly provider: string;
  readonly userId: string;
  readonly roomId: string;
  readonly role: RtcRole;
  readonly token: string;
  readonly serverUrl: string;
  readonly nodeId: string;
  /** ISO 8601. */
  readonly expiresAt: string;
  /** In seconds. */
  readonly iceExpiresAt: number;
  readonly iceServers: readonly RtcIceServer[];
  readonly canPublish: boolean;
  readonly canPublishVideo: boolean;
  /** By a moderator. */
  readonly microphoneMuted: boolean;
}

const TURN_ADDRESS = /^turns:[a-z0-9.-]+:443\?transport=tcp$/i;

/** The grant as the service sent it: `assertRtcGrant` comes before any use. */
export async function getImRtcSession(
  target: RtcTarget,
  signal: AbortSignal,
): Promise<RtcSessionGrant> {
  requireNativeRtc();
  const answer = await imRequest(`${IM_ROOT}/rtc/session`, {
    method: 'POST',
    json: { ...target, supportedProviders: ['mediasoup'] },
    timeout: 15_000,
    signal,
  });
  return toRecord(answer) as unknown as RtcSessionGrant;
}

export function assertRtcGrant(
  grant: RtcSessionGrant,
  userId: string,
  now: number = clock.now(),
): void {
  const { provider, token, roomId, role } = grant;
  const isOwn = provider === 'mediasoup' && grant.userId === userId;
  if (!isOwn || !token || !roomId || !isRtcRole(role)) {
    throw new Error('RTC_SESSION_IDENTITY_MISMATCH');
  }
  if (!isSafeAddress(grant.serverUrl)) throw new Error('RTC_SESSION_INSECURE_ENDPOINT');
  if (!(Date.parse(grant.expiresAt) > now)) throw new Error('RTC_SESSION_EXPIRED');
  if (!hasValidIceServers(grant, now)) throw new Error('RTC_SESSION_ICE_INVALID');
}

/** Whether the device may send anything at all. */
export function assertRtcPublication(grant: RtcSessionGrant | null, isCurrent: boolean): void {
  if (!isCurrent || !grant) throw new Error('RTC_SESSION_IDENTITY_STALE');
  if (grant.role === 'audience' || grant.canPublish === false) {
    throw new Error('RTC_PUBLICATION_FORBIDDEN');
  }
}

/** The room that a target's grant must be for. */
export function rtcRoomOf(target: RtcTarget): string {
  return 'roomId' in target ? target.roomId : `call:${target.reservationId}`;
}

export function isRtcRole(value: unknown): value is RtcRole {
  return ROLES.includes(value as RtcRole);
}

/** When the earlier of token and ICE servers expires. */
export function grantExpiry({ expiresAt, iceExpiresAt }: RtcSessionGrant): number {
  return Math.min(Date.parse(expiresAt), iceExpiresAt * 1000);
}

function isSafeAddress(address: string): boolean {
  const { protocol, username, password, search, hash } = new URL(address);
  return protocol === 'wss:' && !(username || password || search || hash);
}

function hasValidIceServers(grant: RtcSessionGrant, now: number): boolean {
  const { iceExpiresAt, iceServers, userId } = grant;
  return (
    Number.isSafeInteger(iceExpiresAt) &&
    iceExpiresAt * 1000 > now &&
    Array.isArray(iceServers) &&
    iceServers.length > 0 &&
    iceServers.every((server) => isValidIceServer(server, `${iceExpiresAt}:${userId}`))
  );
}

function isValidIceServer(server: RtcIceServer | undefined, login: string): boolean {
  const urls: unknown = server?.urls;
  return (
    Array.isArray(urls) &&
    urls.length > 0 &&
    urls.every((url) => typeof url === 'string' && TURN_ADDRESS.test(url)) &&
    server?.username === login &&
    typeof server.credential === 'string' &&
    server.credential !== ''
  );
}
