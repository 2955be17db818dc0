/*
 * Holds a screen-awake tag while the caller wants it, the scene has focus and the app is active,
 * and releases it as soon as one of these ends.
 */
import { useEffect, useId, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import {
  activateRtcScreenAwake,
  deactivateRtcScreenAwake,
} from '@/im/rtc/background/rtcBackground';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { appState } from '@/platform/app-state/appState';

const isAppActive = () => appState.current() === 'active';
/**
 * Counted for the whole module, so a hook that is switched off and on again gets a tag ending in 2
 * after one ending in 1.
 */
let activations = 0;

/** The phone doesn't go to sleep while somebody watches. */
export function useNativeLiveKeepAwake(roomId: string, active: boolean): void {
  const owner = useId();
  const isFocused = useNativeImSceneFocus();
  const isInFront = useSyncExternalStore(appState.subscribe, isAppActive);
  const isWanted = active && isFocused && isInFront;
  useEffect(() => {
    if (!isWanted) return;
    activations += 1;
    // A late release never meets the next activation.
    const tag = `native-live:${roomId}:${owner}:${activations}`;
    const report = (operation: string) => (error: unknown) =>
      captureError(error, { operation, roomId });
    const activated = activateRtcScreenAwake(tag).catch(report('native_im_live_keep_awake'));
    // The release waits for the activation, or it could overtake it and leave the screen awake. A
    // failed activation has been caught by then, so the release is tried in that case as well.
    return () => {
      activated
        .then(() => deactivateRtcScreenAwake(tag))
        .catch(report('native_im_live_keep_awake_release'));
    };
  }, [isWanted, roomId, owner]);
}
