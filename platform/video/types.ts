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

export interface VideoListeners {
  /** The film can be played, and is this long. */
  onLoad: (duration: number) => void;
  onError: (error: unknown) => void;
  onPlayingChange: (isPlaying: boolean) => void;
  onRateChange: (rate: number) => void;
  /** Comes before the player says that it has stopped. */
  onEnd: () => void;
}

export interface VideoViewProps {
  player: VideoPlayer;
  style?: StyleProp<ViewStyle>;
}
