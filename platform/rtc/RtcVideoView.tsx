// The view alone: the rest of the library waits until a call or room begins.
import RTCView from 'react-native-webrtc/src/RTCView';
import type { RtcVideoViewProps } from './types';

export function RtcVideoView(props: RtcVideoViewProps) {
  const { streamUrl, isMirrored = false, fit = 'cover', zOrder = 0, style } = props;
  return (
    <RTCView
      streamURL={streamUrl}
      mirror={isMirrored}
      objectFit={fit}
      zOrder={zOrder}
      style={style}
    />
  );
}
