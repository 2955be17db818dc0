import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { BrowserVideo } from './BrowserVideo';
import type { VideoListeners, VideoPlayer, VideoViewProps } from './types';

export function useVideoPlayer(): VideoPlayer {
  const [player] = useState(() => new BrowserVideo());
  useEffect(() => () => player.release(), [player]);
  return player;
}

export function openVideo(player: VideoPlayer, url: string, listeners: VideoListeners): () => void {
  return (player as BrowserVideo).open(url, listeners);
}

export function VideoView({ player, style }: VideoViewProps) {
  const frame = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const video = player as BrowserVideo;
    const view = frame.current;
    if (!view) return;
    video.showIn(view);
    return () => video.leave(view);
  }, [player]);
  return (
    <View style={style}>
      <div ref={frame} style={{ width: '100%', height: '100%' }} />
    </View>
  );
}
