import {
  clearVideoCacheAsync,
  createVideoPlayer as createLibraryPlayer,
  type VideoPlayer as LibraryPlayer,
  VideoView as LibraryView,
  setVideoCacheSizeAsync,
  useVideoPlayer as useLibraryPlayer,
  type VideoPlayerStatus,
} from 'expo-video';
import type {
  OwnedVideoPlayer,
  VideoListeners,
  VideoPlayer,
  VideoStatus,
  VideoViewProps,
} from './types';

const MAX_BUFFER_BYTES = 16 * 1024 * 1024;
const STATUSES: Readonly<Record<VideoPlayerStatus, VideoStatus>> = {
  idle: 'idle',
  loading: 'loading',
  readyToPlay: 'ready',
  error: 'error',
};

function setUp(player: LibraryPlayer): void {
  player.staysActiveInBackground = false;
  player.allowsExternalPlayback = false;
  player.showNowPlayingNotification = false;
  player.loop = false;
  player.playbackRate = 1;
  player.bufferOptions = { preferredForwardBufferDuration: 10, maxBufferBytes: MAX_BUFFER_BYTES };
}

/**
 * A player of the calling component, gone with it: even before the component's own effects are
 * cleaned up. Only layout effects may still use it then.
 */
export function useVideoPlayer(): VideoPlayer {
  return useLibraryPlayer(null, setUp);
}

export function createVideoPlayer(): OwnedVideoPlayer {
  const player = createLibraryPlayer(null);
  setUp(player);
  return player;
}

/** How much of the films that were played stays on the device, in bytes. No player may live yet. */
export const setVideoCacheSize = setVideoCacheSizeAsync;

/** Removes the films that were played from the device; fails while any player lives. */
export const emptyVideoCache = clearVideoCacheAsync;

/** Loads a film without starting it, and follows it until the function that this gives is called. */
export function openVideo(player: VideoPlayer, url: string, listeners: VideoListeners): () => void {
  const library = player as LibraryPlayer;
  const subscriptions = [
    library.addListener('sourceLoad', ({ duration }) => listeners.onLoad(duration)),
    library.addListener('statusChange', ({ status, error }) => {
      if (status === 'error') listeners.onError(error);
      listeners.onStatusChange?.(STATUSES[status]);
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

/** Takes the film out of the player. */
export function unloadVideo(player: VideoPlayer): Promise<void> {
  return (player as LibraryPlayer).replaceAsync(null);
}

/** The film alone, which nobody can take elsewhere, nor seek in without controls. */
export function VideoView({ player, hasControls = false, style }: VideoViewProps) {
  return (
    <LibraryView
      player={player as LibraryPlayer}
      style={style}
      contentFit="contain"
      nativeControls={hasControls}
      requiresLinearPlayback={!hasControls}
      fullscreenOptions={{ enable: false }}
      allowsPictureInPicture={false}
      startsPictureInPictureAutomatically={false}
      allowsVideoFrameAnalysis={false}
      surfaceType={hasControls ? 'textureView' : 'surfaceView'}
    />
  );
}
