/*
 * Stands between the calls and rooms and the native background module, which is null in builds
 * without it. Keeping the screen on then falls back to another way, ending a session or asking for
 * a dismissal does nothing, and updates and picture-in-picture throw. Heartbeat addresses are
 * checked before a session is handed over.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { keepAwake } from '@/platform/keep-awake/keepAwake';
import { rtcBackground } from '@/platform/rtc-background/rtcBackground';
import type { RtcBackgroundHeartbeat, RtcBackgroundSession } from '@/platform/rtc-background/types';

const ACCESS_PATH = '/wallet-app/v1/im/live-rooms/access';
const HEARTBEAT_PATHS = {
  call: '/wallet-app/v1/im/private-calls/heartbeat',
  live: '/wallet-app/v1/im/live-rooms/heartbeat',
};

/** Whether this build can keep a call or room running behind other apps. */
export function hasRtcBackground(): boolean {
  return rtcBackground !== null;
}

/**
 * Uses the same choice as the deactivation below, so a tag is released where it was taken.
 */
export async function activateRtcScreenAwake(tag: string): Promise<void> {
  if (rtcBackground?.setScreenAwake) await rtcBackground.setScreenAwake(tag, true);
  else await keepAwake.activate(tag);
}

export async function deactivateRtcScreenAwake(tag: string): Promise<void> {
  if (rtcBackground?.setScreenAwake) await rtcBackground.setScreenAwake(tag, false);
  else await keepAwake.deactivate(tag);
}

export async function updateRtcBackgroundSession(
  session: RtcBackgroundSession,
): Promise<{ readonly foregroundService: boolean }> {
  if (!rtcBackground) throw new Error('当前 Android 安装包不支持后台通话及画中画，请更新 APK');
  // A session without a heartbeat carries no token and needs no check.
  if (session.heartbeat && !isOwnAddress(session.kind, session.heartbeat)) {
    throw new Error('后台续租地址与当前 API 环境不匹配');
  }
  return rtcBackground.updateSession(session);
}

export async function endRtcBackgroundSession(sessionId: string): Promise<void> {
  await rtcBackground?.endSession(sessionId);
}

export async function enterRtcPictureInPicture(sessionId: string): Promise<void> {
  // Two errors keep apart a build that lacks the feature and a phone that declined just now.
  if (!rtcBackground?.enterPictureInPicture) throw new Error('RTC_PIP_REQUIRES_UPDATE');
  if (!(await rtcBackground.enterPictureInPicture(sessionId))) {
    throw new Error('RTC_PIP_UNAVAILABLE');
  }
}

/** The session whose small window was closed while the app slept; told once. */
export async function takePendingRtcPipDismissed(): Promise<string | null> {
  return (await rtcBackground?.takePendingDismissed()) ?? null;
}

/** A heartbeat carries the session's token: it goes nowhere but to these paths of the app's own service. */
function isOwnAddress(
  kind: RtcBackgroundSession['kind'],
  { url, method }: RtcBackgroundHeartbeat,
): boolean {
  // Parsing a malformed address would throw; here it counts as not allowed.
  if (!URL.canParse(url)) return false;
  const address = new URL(url);
  const isAccess = method === 'GET';
  // A list keeps repeated names, so "roomId=7&roomId=8" has two entries and fails the length
  // check.
  const query = [...address.searchParams];
  const isQueryAllowed = isAccess
    ? kind === 'live' && query.length === 1 && query[0]?.[0] === 'roomId' && !!query[0][1].trim()
    : address.search === '';
  // The origin covers scheme, host and port but neither user name nor password, so those are
  // checked on their own.
  return (
    address.origin === new URL(getAppApiBaseUrl()).origin &&
    address.pathname === (isAccess ? ACCESS_PATH : HEARTBEAT_PATHS[kind]) &&
    isQueryAllowed &&
    address.hash === '' &&
    address.username === '' &&
    address.password === ''
  );
}
