/*
 * Connects a broadcast screen to the shared live media state and gives it a way to bring failed
 * video back. One hook reads the media store and fits the host's camera state to the room's mode.
 * The other hands out a view ref and a retry action, which picks its route by whether the room's
 * session has already joined.
 */
import { useRef, useState, useSyncExternalStore } from 'react';
import type { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { useLatest } from '@/im/session/useLatest';
import '@/ui/i18n/messages/liveBroadcast';
import { t } from '@/ui/i18n/t';
import {
  getNativeLiveMediaState,
  type NativeLiveMediaState,
  subscribeNativeLiveMediaState,
  withNativeLiveHostCameraState,
} from '../media/liveMediaState';
import { getNativeLiveRoomSession, retryNativeLiveVideoMix } from '../media/liveSession';

/** The broadcaster's media; in a room for voices their camera is off, whatever arrives. */
export function useNativeLiveMediaState(roomMode: string | undefined): NativeLiveMediaState {
  const state = useSyncExternalStore(subscribeNativeLiveMediaState, getNativeLiveMediaState);
  return withNativeLiveHostCameraState(state, roomMode);
}

interface NativeLiveVideoViewOptions {
  readonly roomId: string;
  readonly isCurrent: () => boolean;
  readonly setError: (text: string | null) => void;
  readonly joinAudience: () => Promise<unknown>;
}

export function useNativeLiveVideoView(options: NativeLiveVideoViewOptions) {
  const latest = useLatest(() => options);
  const videoRef = useRef<View>(null);
  // The state initialiser makes this function once, so its identity holds across renders; it asks
  // latest() for the options on each call.
  const [retryVideo] = useState(() => async () => {
    const { roomId, isCurrent, setError, joinAudience } = latest();
    if (!isCurrent()) return;
    setError(null);
    try {
      // Looked up inside the try, so a throw here also ends in the error text.
      const { joined } = getNativeLiveRoomSession(roomId);
      await (joined ? retryNativeLiveVideoMix(roomId) : joinAudience());
    } catch (error) {
      // The room may have been left during the await; a late failure is then neither reported nor
      // shown.
      if (!isCurrent()) return;
      captureError(error, { operation: 'selfhosted_live_video_retry', roomId });
      setError(t('social.liveVideoUnavailableHint'));
    }
  });
  return { videoRef, retryVideo };
}
