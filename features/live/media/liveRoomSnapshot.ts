import type { MediaSession } from '@/im/rtc/media/mediaSession';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import { createLiveStore } from './createLiveStore';
import {
  DEFAULT_LIVE_PREVIEW_MIRRORS,
  type LiveCameraFacing,
  type LivePreviewMirrors,
} from './liveMediaState';

/** The one live room that this device has joined. */
export interface NativeLiveRoomSnapshot {
  readonly roomId: string | null;
  readonly room: Pick<MediaSession, 'peers' | 'subscribe'> | null;
  /** The own entry among them. */
  readonly peers: readonly RtcPeer[];
  /** The own camera is on, and nobody else sees it. */
  readonly preview: boolean;
  readonly cameraBeautyEnabled: boolean;
  readonly cameraFacing: LiveCameraFacing;
  /** For the camera in use. */
  readonly previewMirror?: boolean;
  readonly previewMirrors: LivePreviewMirrors;
  readonly connectionState: 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'ended';
}

export const IDLE_LIVE_ROOM: NativeLiveRoomSnapshot = {
  roomId: null,
  room: null,
  peers: [],
  preview: false,
  cameraBeautyEnabled: false,
  cameraFacing: 'back',
  previewMirrors: DEFAULT_LIVE_PREVIEW_MIRRORS,
  connectionState: 'idle',
};

const store = createLiveStore(IDLE_LIVE_ROOM);

/** The same record until the next change. */
export const getNativeLiveRoomSnapshot = store.get;
export const subscribeNativeLiveRoom = store.subscribe;
export const setNativeLiveRoomSnapshot = store.set;
