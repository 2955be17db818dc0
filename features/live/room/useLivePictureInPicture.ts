/*
 * Joins the live room's background session with the state of the exit dialog. The signed-in user
 * and the session generation come from the native IM store and are passed with the caller's input
 * to useNativeLiveBackgroundSession. Its whole result is handed on, extended by minimize and its
 * flags.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { hasRtcBackground } from '@/im/rtc/background/rtcBackground';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import '@/ui/i18n/messages/liveBroadcast';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useNativeLiveBackgroundSession } from '../audience/useNativeLiveBackgroundSession';

type BackgroundInput = Parameters<typeof useNativeLiveBackgroundSession>[0];

/** Hands the room to the phone's small window, where the build has one. */
export function useLivePictureInPicture(input: Omit<BackgroundInput, 'session'>) {
  const { roomId, setError } = input;
  const userId = useNativeImSelector((state) => state.payload?.userId);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  // Without a user id there is no session, so the background hook gets null rather than a
  // half-filled object.
  const session = userId ? { userId, generation } : null;
  const background = useNativeLiveBackgroundSession({ ...input, session });
  const { nativeHeartbeatEnabled, enterPictureInPicture } = background;
  const { isRunning, runAlone } = useRunAlone();
  const [isExitOpen, setExitOpen] = useState(false);
  const isOffered = hasRtcBackground() && input.room?.broadcastMode === 'video';

  const minimize = (onDone: () => void) =>
    runAlone(async () => {
      // onDone runs inside the try: should it throw, that is logged and shown like a failed switch
      // to the small window.
      try {
        await enterPictureInPicture();
        setError(null);
        onDone();
      } catch (error) {
        captureError(error, { operation: 'native_im_live_enter_pip', roomId });
        setError(t(failureText(error, nativeHeartbeatEnabled)));
      }
      // Reached after success and failure alike, so the exit dialog closes and an error isn't
      // hidden behind it.
      setExitOpen(false);
    });
  return { ...background, isOffered, minimizing: isRunning, minimize, isExitOpen, setExitOpen };
}

function failureText(error: unknown, isServed: boolean): MessageKey {
  if (error instanceof Error && error.message === 'RTC_PIP_REQUIRES_UPDATE') {
    return 'social.livePipUpdateRequired';
  }
  return isServed ? 'social.livePipUnavailable' : 'social.livePipNotReady';
}
