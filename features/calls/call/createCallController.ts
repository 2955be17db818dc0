/*
 * Wires a `CallController` to the requests, the media session, the sound and the permission prompt
 * that a phone uses. The session is read once, when the controller is built; the right to call is
 * looked up again whenever `mayCall` is asked, so a changed payload or capability counts at once.
 */
import { getImCapabilitiesSnapshot, refreshImCapabilities } from '@/im/requests/capabilities';
import * as privateCalls from '@/im/requests/privateCalls';
import { MediasoupSession } from '@/im/rtc/media/mediasoupSession';
import { audioSession } from '@/im/rtc/sound/audioSession';
import type { NativeImStore } from '@/im/session/nativeImStore';
import { requireNativeImCallPermissions } from '../controls/requireNativeImCallPermissions';
import { areCallsEnabled } from './areCallsEnabled';
import { CallController } from './CallController';

/** The calls of this phone. */
export function createCallController(im: NativeImStore): CallController {
  return new CallController({
    session: im.getSnapshot().session,
    mayCall: () => {
      const { payload } = im.getSnapshot();
      const mayCall = payload?.permissions.privateCallEnabled;
      // `false` says that no call is under way, as `runCalls` says with `runtime !== null`.
      return areCallsEnabled(mayCall, getImCapabilitiesSnapshot(), false);
    },
    refreshRights: () => void refreshImCapabilities(),
    service: privateCalls,
    openMedia: (userId, isCurrent, onState) => new MediasoupSession(userId, isCurrent, onState),
    sound: audioSession,
    requirePermissions: requireNativeImCallPermissions,
  });
}
