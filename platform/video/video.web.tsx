/*
 * Connects React components to browser players that own one video element each. A view takes the
 * player's element into its frame and gives it up on cleanup, so the film can outlive the view.
 * The casts hold for players made here; another VideoPlayer would lack the methods called.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { BrowserVideo } from './BrowserVideo';
import type { OwnedVideoPlayer, VideoListeners, VideoPlayer, VideoViewProps } from './types';

export function useVideoPlayer(): VideoPlayer {
  const [player] = useState(() => new BrowserVideo());
  useEffect(() => () => player.release(), [player]);
  return player;
}

export function createVideoPlayer(): OwnedVideoPlayer {
  return new BrowserVideo();
}

/** A browser sizes its cache by itself. */
export async function setVideoCacheSize(_bytes: number): Promise<void> {}

export async function emptyVideoCache(): Promise<void> {}

export async function unloadVideo(player: VideoPlayer): Promise<void> {
  (player as BrowserVideo).unload();
}

export function openVideo(player: VideoPlayer, url: string, listeners: VideoListeners): () => void {
  return (player as BrowserVideo).open(url, listeners);
}

export function VideoView({ player, hasControls = false, style }: VideoViewProps) {
  const frame = useRef<HTMLDivElement>(null);
  // A layout effect cleans up while the frame is still in the document. A passive one would come
  // after its removal, when the element has already left with it and stopped.
  useLayoutEffect(() => {
    const video = player as BrowserVideo;
    const view = frame.current;
    if (!view) return;
    video.showIn(view, hasControls);
    return () => video.leave(view);
  }, [player, hasControls]);
  return (
    <View style={style}>
      <div ref={frame} style={{ width: '100%', height: '100%' }} />
    </View>
  );
}
