/*
 * Replaces real playback with plain fields that are changed by hand, and passes the changes on to
 * the listeners given on opening. The module remembers the player that was opened last, so whoever
 * drives the film can reach a player that a component has created for itself. Before opening, the
 * fields change but nobody is told.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type {
  OwnedVideoPlayer,
  VideoListeners,
  VideoPlayer,
  VideoStatus,
  VideoViewProps,
} from './types';

/** A film that a test plays by hand. */
export class TestVideo implements OwnedVideoPlayer {
  duration = 0;
  currentTime = 0;
  playbackRate = 1;
  playing = false;
  url = '';
  isReleased = false;
  private listeners: VideoListeners | null = null;

  play(): void {
    this.setPlaying(true);
  }

  /** As the app, another one or the system asks for it. */
  pause(): void {
    this.setPlaying(false);
  }

  release(): void {
    this.isReleased = true;
  }

  changeStatus(status: VideoStatus): void {
    this.listeners?.onStatusChange?.(status);
  }

  finishLoading(duration: number): void {
    this.duration = duration;
    this.listeners?.onLoad(duration);
  }

  fail(error: unknown): void {
    this.listeners?.onError(error);
  }

  changeRate(rate: number): void {
    this.playbackRate = rate;
    this.listeners?.onRateChange(rate);
  }

  playToEnd(): void {
    this.currentTime = this.duration;
    // Told before the stop, as VideoListeners promises: for a film that was playing, the field is
    // still true while onEnd runs.
    this.listeners?.onEnd();
    this.setPlaying(false);
  }

  open(url: string, listeners: VideoListeners): () => void {
    // Sets just the address and the listeners; position, duration and playing stay as they were.
    Object.assign(this, { url, listeners });
    return () => {
      this.listeners = null;
    };
  }

  private setPlaying(isPlaying: boolean): void {
    // Repeated calls are silent: pausing a player that never played reports nothing.
    if (this.playing === isPlaying) return;
    this.playing = isPlaying;
    this.listeners?.onPlayingChange(isPlaying);
  }
}

let shown: TestVideo | null = null;

/** The player that was opened last. */
export function getTestVideo(): TestVideo {
  if (!shown) throw new Error('No video was opened');
  return shown;
}

export function useVideoPlayer(): VideoPlayer {
  const [player] = useState(() => new TestVideo());
  // Unmounting pauses the player without releasing it, so isReleased stays false.
  useEffect(() => () => void player.pause(), [player]);
  return player;
}

export function createVideoPlayer(): OwnedVideoPlayer {
  return new TestVideo();
}

export async function setVideoCacheSize(_bytes: number): Promise<void> {}

export async function emptyVideoCache(): Promise<void> {}

export async function unloadVideo(player: VideoPlayer): Promise<void> {
  const video = player as TestVideo;
  // If the film was playing, listeners hear of the stop before the idle status.
  video.pause();
  video.url = '';
  video.changeStatus('idle');
}

export function openVideo(player: VideoPlayer, url: string, listeners: VideoListeners): () => void {
  shown = player as TestVideo;
  return shown.open(url, listeners);
}

export function VideoView({ style }: VideoViewProps) {
  return <View testID="video" style={style} />;
}
