import {
  type VideoPlayer as LibraryPlayer,
  VideoView as LibraryView,
  useVideoPlayer as useLibraryPlayer,
} from 'expo-video';
import type { VideoListeners, VideoPlayer, VideoViewProps } from './types';

const MAX_BUFFER_BYTES = 16 * 1024 * 1024;

/**
 * A player of the calling component, gone with it: even before the component's own effects are
 * cleaned up. Only layout effects may still use it then.
 */
export function useVideoPlayer(): VideoPlayer {
  return useLibraryPlayer(null, (player) => {
    player.staysActiveInBackground = false;
    player.allowsExternalPlayback = false;
    player.showNowPlayingNotification = false;
    player.loop = false;
    player.playbackRate = 1;
    player.bufferOptions = { preferredForwardBufferDuration: 10, maxBufferBytes: MAX_BUFFER_BYTES };
  });
}

/** Loads a film without starting it, and follows it until the function that this gives is called. */
export function openVideo(player: VideoPlayer, url: string, listeners: VideoListeners): () => void {
  const library = player as LibraryPlayer;
  const subscriptions = [
    library.addListener('sourceLoad', ({ duration }) => listeners.onLoad(duration)),
    library.addListener('statusChange', ({ status, error }) => {
      if (status === 'error') listeners.onError(error);
    }),
    library.addListener('playingChange', ({ isPlaying }) => listeners.onPlayingChange(isPlaying)),
    library.addListener('playbackRateChange', ({ playbackRate }) =>
      listeners.onRateChange(playbackRate),
    ),
    library.addListener('playToEnd', () => listeners.onEnd()),
  ];
  library.replaceAsync({ uri: url, useCaching: true }).catch(listeners.onError);
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

/** The film alone: nobody can seek in it or take it elsewhere. */
export function VideoView({ player, style }: VideoViewProps) {
  return (
    <LibraryView
      player={player as LibraryPlayer}
      style={style}
      contentFit="contain"
      nativeControls={false}
      requiresLinearPlayback
      fullscreenOptions={{ enable: false }}
      allowsPictureInPicture={false}
      startsPictureInPictureAutomatically={false}
      allowsVideoFrameAnalysis={false}
      surfaceType="surfaceView"
    />
  );
}
