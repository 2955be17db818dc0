/*
 * Gives the screen its LiveMediaControls, together with the busy flag and whether beauty can be
 * offered. The controls are bound to the scope function, which both selects the object and tells
 * it when to stop.
 */
import { useSyncExternalStore } from 'react';
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import { useLatest } from '@/im/session/useLatest';
import { useScopedObject } from '@/im/session/useScopedObject';
import { cameraBeauty } from '@/platform/rtc/cameraBeauty';
import * as liveSession from '../media/liveSession';
import { type LiveMediaChoices, LiveMediaControls } from './LiveMediaControls';

interface NativeLiveMediaControlOptions extends LiveMediaChoices {
  readonly roomId: string;
  /** Another function for each user, session and room. */
  readonly isCurrent: () => boolean;
}

export function useNativeLiveMediaControls(options: NativeLiveMediaControlOptions) {
  const { roomId, isCurrent } = options;
  // The controls stay while the options change with each render, so they get a function that
  // returns the newest.
  const choices = useLatest((): LiveMediaChoices => options);
  // Used twice: the screen can leave the switch out, and the controls ignore a call for it.
  const beautySupported = cameraBeauty !== null;
  const controls = useScopedObject(
    isCurrent,
    () =>
      new LiveMediaControls(roomId, {
        isCurrent,
        choices,
        askPermissions: requestMediaCapturePermissions,
        hasBeauty: beautySupported,
        media: liveSession,
      }),
  );
  const { isBusy } = useSyncExternalStore(controls.subscribe, controls.getState);
  return { controls, mediaBusy: isBusy, beautySupported };
}
