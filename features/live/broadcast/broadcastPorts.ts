import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import type { LiveCameraFacing, LivePreviewMirrors } from '../media/liveMediaState';
import type * as liveSession from '../media/liveSession';
import type { LiveRoomStatus } from '../stage/liveSeat';

/** What the room's screen holds; read anew at every step, so that later choices count. */
export interface BroadcastChoices {
  readonly activeMode: ImLiveBroadcastMode;
  readonly microphoneEnabled: boolean;
  readonly cameraEnabled: boolean;
  readonly cameraFacing: LiveCameraFacing;
  readonly previewMirrors: LivePreviewMirrors;
}

/** The room's screen, as a broadcast changes it. */
export interface BroadcastScreen {
  readonly setStatus: (status: LiveRoomStatus) => void;
  readonly setError: (text: string | null) => void;
  /** Loads the room's record and messaging anew. */
  readonly refresh: () => Promise<unknown>;
}

export interface LiveBroadcastPorts {
  /** Whether the user still messages and the room's screen is in front. */
  readonly isCurrent: () => boolean;
  readonly isFocused: () => boolean;
  readonly choices: () => BroadcastChoices;
  readonly screen: () => BroadcastScreen;
  readonly onStarted: (mode: ImLiveBroadcastMode) => void;
  readonly media: Pick<
    typeof liveSession,
    | 'prepareNativeLiveBroadcast'
    | 'publishPreparedNativeLiveBroadcast'
    | 'startNativeLiveBroadcast'
    | 'stopNativeLiveBroadcast'
    | 'cancelNativeLiveBroadcastPreview'
    | 'leaveNativeLiveRoom'
  >;
  readonly askPermissions: typeof requestMediaCapturePermissions;
  /** Has the service make the room ready. */
  readonly prepareRoom: () => Promise<unknown>;
  readonly isSignedIn: () => boolean;
  readonly connectMessaging: () => Promise<unknown>;
  readonly joinComments: () => Promise<unknown>;
  readonly announce: (mode: ImLiveBroadcastMode) => Promise<unknown>;
}
