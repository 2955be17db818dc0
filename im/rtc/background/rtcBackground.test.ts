/*
 * Checks which heartbeat addresses reach the native side, and what still works when there is no
 * native module. The fake module notes each address it is given, so an empty list proves that a
 * refusal came before the handover.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { awakeTags } from '@/platform/keep-awake/keepAwake.node';
import { setRtcBackground } from '@/platform/rtc-background/rtcBackground.node';
import type { RtcBackgroundHeartbeat } from '@/platform/rtc-background/types';
import {
  activateRtcScreenAwake,
  deactivateRtcScreenAwake,
  enterRtcPictureInPicture,
  updateRtcBackgroundSession,
} from './rtcBackground';

/**
 * Written out here instead of imported, so a change to the allowed paths shows up as a failure.
 */
const CALL = '/wallet-app/v1/im/private-calls/heartbeat';
const ROOM = '/wallet-app/v1/im/live-rooms/heartbeat';
const ACCESS = '/wallet-app/v1/im/live-rooms/access';
/**
 * Taken from the configuration, so the tests hold in whichever environment they run.
 */
const origin = new URL(getAppApiBaseUrl()).origin;

/**
 * Only kind, method and address vary, as these are what the check looks at.
 */
function keepAlive(kind: 'call' | 'live', method: 'GET' | 'POST', url: string) {
  const heartbeat: RtcBackgroundHeartbeat = {
    url,
    method,
    headers: {},
    body: {},
    intervalMs: 1000,
    invalidCodes: [],
  };
  return updateRtcBackgroundSession({
    sessionId: 'session',
    kind,
    active: true,
    videoEnabled: false,
    microphoneEnabled: true,
    pictureInPictureEnabled: false,
    title: 'Ann',
    heartbeat,
  });
}

afterEach(() => setRtcBackground(null));

describe('the session’s token leaves the app', () => {
  const served: string[] = [];
  beforeEach(() => {
    // Emptied in place, because the fake and the tests share this one list.
    served.length = 0;
    setRtcBackground({
      updateSession: async ({ heartbeat }) => {
        served.push(heartbeat?.url ?? '');
        return { foregroundService: true };
      },
      endSession: async () => {},
      takePendingDismissed: async () => null,
    });
  });

  test.each([
    ['call', 'POST', origin + CALL],
    ['live', 'POST', origin + ROOM],
    ['live', 'GET', `${origin}${ACCESS}?roomId=7`],
  ] as const)('%s: %s %s', async (kind, method, url) => {
    await keepAlive(kind, method, url);
    expect(served).toEqual([url]);
  });

  // Each row breaks one rule: another host, a query or fragment on a POST, a user name in the
  // address, the path of the other kind, two room ids, a blank one (%20 decodes to a space), a GET
  // for a call, and text that is no address.
  test.each([
    ['call', 'POST', `https://elsewhere.example${CALL}`],
    ['call', 'POST', `${origin}${CALL}?a=1`],
    ['call', 'POST', `${origin}${CALL}#a`],
    ['call', 'POST', `${origin.replace('//', '//ann:secret@')}${CALL}`],
    ['live', 'POST', origin + CALL],
    ['live', 'GET', `${origin}${ACCESS}?roomId=7&roomId=8`],
    ['live', 'GET', `${origin}${ACCESS}?roomId=%20`],
    ['call', 'GET', `${origin}${ACCESS}?roomId=7`],
    ['call', 'POST', 'nowhere'],
  ] as const)('never for %s: %s %s', async (kind, method, url) => {
    await expect(keepAlive(kind, method, url)).rejects.toThrow('后台续租地址与当前 API 环境不匹配');
    expect(served).toEqual([]);
  });
});

test('a build without the module keeps the screen on, and refuses the rest', async () => {
  await activateRtcScreenAwake('live');
  expect(awakeTags).toEqual(new Set(['live']));
  await deactivateRtcScreenAwake('live');
  expect(awakeTags.size).toBe(0);
  await expect(enterRtcPictureInPicture('session')).rejects.toThrow('RTC_PIP_REQUIRES_UPDATE');
  // The address is an allowed one, so the error can only come from the missing module.
  await expect(keepAlive('call', 'POST', origin + CALL)).rejects.toThrow('请更新 APK');
});
