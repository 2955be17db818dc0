import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { createLiveStore } from './createLiveStore';

export type LiveCameraFacing = 'front' | 'back';
export type LivePreviewMirrors = Readonly<Record<LiveCameraFacing, boolean>>;

export const DEFAULT_LIVE_PREVIEW_MIRRORS: LivePreviewMirrors = { front: true, back: false };

/** The broadcaster's media, as this device gets them. */
export interface NativeLiveMediaState {
  readonly mode: ImLiveBroadcastMode;
  /** Undefined while nobody is named as the broadcaster. */
  readonly remoteCameraEnabled?: boolean;
  readonly published: boolean;
  readonly subscribed?: boolean;
  readonly failure?: 'subscription';
}

const store = createLiveStore<NativeLiveMediaState>({
  mode: 'audio',
  published: false,
});

export const getNativeLiveMediaState = store.get;
export const subscribeNativeLiveMediaState = store.subscribe;

export function setNativeLiveMediaState(next: NativeLiveMediaState): void {
  if (!isSameMediaState(store.get(), next)) store.set(next);
}

function isSameMediaState(one: NativeLiveMediaState, other: NativeLiveMediaState): boolean {
  return (
    one.mode === other.mode &&
    one.remoteCameraEnabled === other.remoteCameraEnabled &&
    one.published === other.published &&
    one.subscribed === other.subscribed &&
    one.failure === other.failure
  );
}

/** Whatever isn't a room with pictures is one for voices. */
export function normalizeNativeLiveBroadcastMode(mode: string | undefined): ImLiveBroadcastMode {
  return mode === 'video' ? 'video' : 'audio';
}

/** Which of the room's two looks shows: the stage with pictures, or the seats. */
export function nativeLivePresentationMode(room: {
  readonly previewFlow: boolean;
  readonly canHost: boolean;
  readonly activeMode: ImLiveBroadcastMode;
  readonly roomMode: string | undefined;
}): ImLiveBroadcastMode {
  if (room.previewFlow) return 'video';
  if (room.canHost) return room.activeMode;
  return room.roomMode === 'video' || room.activeMode === 'video' ? 'video' : 'audio';
}

/** The room's record decides whether its host can be on camera at all. */
export function withNativeLiveHostCameraState(
  state: NativeLiveMediaState,
  roomMode: string | undefined,
): NativeLiveMediaState {
  if (!roomMode) return state;
  const remoteCameraEnabled =
    roomMode === 'video' &&
    state.mode === 'video' &&
    state.published &&
    state.remoteCameraEnabled !== false;
  return { ...state, remoteCameraEnabled };
}

/** A live room and its media room share their id. */
export function nativeLiveRtcRoomId(roomId: string): string {
  return roomId;
}
