/*
 * Shows a browser's stream in a muted `video` element that fills the styled view. The element
 * takes no url for a live stream, so the object itself is looked up and attached by an effect.
 */
import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { findBrowserStream } from './BrowserStream';
import type { RtcVideoViewProps } from './types';

export function RtcVideoView(props: RtcVideoViewProps) {
  const { streamUrl, isMirrored = false, fit = 'cover', style } = props;
  const videoRef = useRef<HTMLVideoElement>(null);
  useLayoutEffect(() => {
    const video = videoRef.current;
    if (!video) return;
    // A released or unknown url gives null and leaves the picture empty.
    video.srcObject = findBrowserStream(streamUrl);
    return () => {
      video.srcObject = null;
    };
  }, [streamUrl]);
  return (
    <View style={style}>
      <video
        ref={videoRef}
        autoPlay
        muted
        playsInline
        style={{
          width: '100%',
          height: '100%',
          objectFit: fit,
          transform: isMirrored ? 'scaleX(-1)' : undefined,
        }}
      />
    </View>
  );
}
