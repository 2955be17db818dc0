import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import type { LiveCameraFacing, LivePreviewMirrors } from '../media/liveMediaState';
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
