/*
 * Ties one player to one watch of a video. `followVideo` does the following and answers through
 * callbacks, which fill the two states the component renders. The returned functions work the
 * other way and reach the playback through a ref that the layout effect sets.
 */
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { useVideoPlayer } from '@/platform/video/video';
import { followVideo, type TicketVideoMediaState } from './followVideo';
import type { TicketVideoPlayback, TicketVideoPlaybackState } from './TicketVideoPlayback';
import type { TicketVideoScope } from './ticketVideoClient';
import type { TicketVideo } from './videoRecords';

/** One watch of a video, for as long as the component that shows it lives. */
export function useTicketVideoPlayer(
  video: TicketVideo,
  scope: TicketVideoScope,
  onError: (error: Error) => void,
) {
  const player = useVideoPlayer();
  const playback = useRef<TicketVideoPlayback>(null);
  // A ref instead of state, so `followVideo` can ask for the current value and a switch to
  // fullscreen neither renders nor runs the effect again.
  const isFullscreen = useRef(false);
  const [state, setState] = useState<TicketVideoPlaybackState>({
    phase: 'ready',
    confirmedMs: 0,
    resyncRequired: false,
  });
  const [media, setMedia] = useState<TicketVideoMediaState>('loading');
  // Calls the newest `onError` without being a dependency of the effect. As a dependency, a
  // callback made anew on each render would end the watch each time.
  const handleError = useEffectEvent(onError);

  // Ordinary effects are cleaned up only when the player is gone.
  useLayoutEffect(() => {
    const followed = followVideo({
      video,
      player,
      scope,
      isFullscreen: () => isFullscreen.current,
      onState: setState,
      onMedia: setMedia,
      onError: (error) => handleError(error),
    });
    playback.current = followed.playback;
    return followed.stop;
  }, [video, player, scope]);

  return {
    player,
    state,
    media,
    start: () => {
      // A press does nothing while the media isn't ready or the app isn't in front.
      if (media === 'ready' && appState.current() === 'active') void playback.current?.start();
    },
    pause: () => playback.current?.pause(),
    setFullscreenActive: (isActive: boolean) => {
      isFullscreen.current = isActive;
    },
  };
}
