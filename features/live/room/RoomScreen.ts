import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { normalizeNativeLiveBroadcastMode } from '../media/liveMediaState';
import type { LiveRoomStatus } from '../stage/liveSeat';

export interface RoomScreenState {
  readonly status: LiveRoomStatus;
  readonly error: string | null;
  /** Paused on this device. */
  readonly isPaused: boolean;
  readonly mediaMode: ImLiveBroadcastMode;
  readonly microphoneEnabled: boolean;
  readonly cameraEnabled: boolean;
  /** The host has begun to look at the camera's preview. */
  readonly hasBegunPreview: boolean;
}

/** What the room's screen holds, for one user in one room; all that happens in the room changes it. */
export class RoomScreen extends StateHolder<RoomScreenState> {
  constructor(room: ImLiveRoomAccess) {
    const mediaMode = normalizeNativeLiveBroadcastMode(room.broadcastMode);
    super({
      status: room.canHost ? 'waiting' : 'joining',
      error: null,
      isPaused: false,
      mediaMode,
      microphoneEnabled: true,
      cameraEnabled: room.canHost && mediaMode === 'video',
      hasBegunPreview: false,
    });
  }

  readonly setStatus = (status: LiveRoomStatus): void => this.change({ status });
  readonly setError = (error: string | null): void => this.change({ error });
  readonly setPaused = (isPaused: boolean): void => this.change({ isPaused });
  readonly setMediaMode = (mediaMode: ImLiveBroadcastMode): void => this.change({ mediaMode });
  readonly setMicrophoneEnabled = (microphoneEnabled: boolean): void =>
    this.change({ microphoneEnabled });
  readonly setCameraEnabled = (cameraEnabled: boolean): void => this.change({ cameraEnabled });
  readonly setBegunPreview = (hasBegunPreview: boolean): void => this.change({ hasBegunPreview });

  /** On air the switches show what is sent: moderators, and the app's place behind others, change it, too. */
  follow(sent: { readonly audio: boolean; readonly video: boolean }): void {
    this.change({ microphoneEnabled: sent.audio, cameraEnabled: sent.video });
  }
}
