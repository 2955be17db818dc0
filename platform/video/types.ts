import type { StyleProp, ViewStyle } from 'react-native';

/** Plays one film, in whichever view shows it. Times are seconds. */
export interface VideoPlayer {
  readonly duration: number;
  currentTime: number;
  playbackRate: number;
  readonly playing: boolean;
  play(): void;
  pause(): void;
}

/** Lives until its owner releases it, whichever component shows it. */
export interface OwnedVideoPlayer extends VideoPlayer {
  release(): void;
}

/** "idle" is a player without a film; one that waits for more data is "loading" again. */
export type VideoStatus = 'idle' | 'loading' | 'ready' | 'error';

export interface VideoListeners {
  /** The film can be played, and is this long. */
  onLoad: (duration: number) => void;
  onError: (error: unknown) => void;
  onPlayingChange: (isPlaying: boolean) => void;
  onRateChange: (rate: number) => void;
  /** Comes before the player says that it has stopped. */
  onEnd: () => void;
  onStatusChange?: (status: VideoStatus) => void;
}

export interface VideoViewProps {
  player: VideoPlayer;
  /** The player's own controls, without full screen. */
  hasControls?: boolean;
  style?: StyleProp<ViewStyle>;
}
