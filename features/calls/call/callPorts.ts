import type * as privateCalls from '@/im/requests/privateCalls';
import type { MediaSession, RtcConnectionState } from '@/im/rtc/media/mediaSession';
import type { AudioSession } from '@/im/rtc/sound/audioSession';
import type { NativeImSessionRefs } from '@/im/session/sessionCapture';
import type { requireNativeImCallPermissions } from '../controls/requireNativeImCallPermissions';

/** What a call needs around it; tests play each of them. */
export interface CallPorts {
  readonly session: NativeImSessionRefs;
  /** Whether the service lets this user call. */
  readonly mayCall: () => boolean;
  /** Reads anew whether it does. */
  readonly refreshRights: () => void;
  readonly service: typeof privateCalls;
  readonly openMedia: (
    userId: string,
    isCurrent: () => boolean,
    onState: (state: RtcConnectionState) => void,
  ) => MediaSession;
  readonly sound: Pick<
    AudioSession,
    'selectAudioOutput' | 'getAudioRouteState' | 'subscribeAudioRouteChanges'
  >;
  readonly requirePermissions: typeof requireNativeImCallPermissions;
}
