/*
 * Ties one player to one `TicketVideoPlayback`, which starts, pauses and reports the watch. Player
 * events, the app status and a timer all end in calls to that playback, while its state and the
 * media state go out through the callbacks. The caller has to call `stop` when done, or the timer
 * and subscription live on.
 */
import { appState } from '@/platform/app-state/appState';
import type { VideoPlayer } from '@/platform/video/types';
import { openVideo } from '@/platform/video/video';
import { matchesTicketVideoDuration } from './parseTicketVideo';
import {
  TicketVideoPlayback,
  type TicketVideoPlaybackState,
  WRONG_DURATION,
} from './TicketVideoPlayback';
import type { TicketVideoScope } from './ticketVideoClient';
import type { TicketVideo } from './videoRecords';

const REPORT_PERIOD_MS = 5000;

export type TicketVideoMediaState = 'loading' | 'ready' | 'error';

interface VideoFollower {
  video: TicketVideo;
  player: VideoPlayer;
  scope: TicketVideoScope;
  /** In full screen the video may go on while the app is out of sight. */
  isFullscreen: () => boolean;
  onState: (state: TicketVideoPlaybackState) => void;
  onMedia: (media: TicketVideoMediaState) => void;
  onError: (error: Error) => void;
}

/**
 * Loads a video and holds its player to the rules of a watch that counts: it plays only then, only
 * in sight and only at normal speed.
 */
export function followVideo({ video, player, scope, ...follower }: VideoFollower) {
  const { isFullscreen, onState, onMedia, onError } = follower;
  const isInSight = () => appState.current() === 'active' || isFullscreen();
  const playback = new TicketVideoPlayback({
    video,
    player,
    scope,
    onChange: (state) => {
      onState(state);
      if (state.error) onError(state.error);
    },
  });
  const failToLoad = (cause: unknown) => {
    // Pausing comes first, so the watch has been told to end before the caller hears of the error.
    playback.pause();
    onMedia('error');
    onError(
      cause instanceof Error ? cause : new Error('Ticket video could not be loaded', { cause }),
    );
  };

  const close = openVideo(player, video.url, {
    onLoad: (duration) => {
      if (matchesTicketVideoDuration(video, duration)) onMedia('ready');
      else failToLoad(new Error(WRONG_DURATION));
    },
    onError: failToLoad,
    onPlayingChange: (isPlaying) => {
      // Stops a play that did not come from the watch, such as one from the system's own controls.
      if (isPlaying && !(playback.isWatching && isInSight())) player.pause();
      // The reverse in full screen: a pause from outside is undone. `isWatching` must therefore
      // already be false when the playback itself pauses the player, or this would start it again.
      if (!isPlaying && playback.isWatching && isFullscreen()) player.play();
    },
    onRateChange: (rate) => {
      // Setting the rate back to 1 below may raise this event again, and it then ends here.
      if (rate === 1) return;
      playback.pause();
      player.playbackRate = 1;
    },
    onEnd: () => void playback.end(),
  });
  const endWatchingApp = appState.subscribe((status) => {
    if (status !== 'active' && !isFullscreen()) playback.pause();
  });
  const beat = setInterval(() => {
    // Out of sight only a full-screen video that is really playing is reported.
    if (appState.current() === 'active' || (isFullscreen() && player.playing)) {
      void playback.tick();
    }
  }, REPORT_PERIOD_MS);

  return {
    playback,
    // All sources of events are shut off before the playback is disposed, so none of them calls
    // into it afterwards.
    stop: () => {
      clearInterval(beat);
      endWatchingApp();
      close();
      playback.dispose();
    },
  };
}
