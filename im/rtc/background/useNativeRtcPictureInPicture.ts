/*
 * Follows the native events of one session to tell whether its small window is showing.
 */
import { useEffect } from 'react';
import { useScopedState } from '@/im/session/useScopedState';
import { onRtcBackgroundEvent } from '@/platform/rtc-background/rtcBackground';

/** Whether the session is shown in the phone's small window. */
export function useNativeRtcPictureInPicture(sessionId: string | null): boolean {
  const [isSmall, setSmall] = useScopedState(sessionId, false);

  useEffect(() => {
    if (!sessionId) return;
    return onRtcBackgroundEvent((event) => {
      // Events of other sessions arrive here too.
      if (event.sessionId !== sessionId) return;
      // An event that lacks the flag counts as not small.
      if (event.type === 'pipState') setSmall(event.inPictureInPicture === true);
      else if (event.type === 'pipDismissed') setSmall(false);
    });
  }, [sessionId, setSmall]);

  return isSmall;
}
