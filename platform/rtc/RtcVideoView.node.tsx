/*
 * Renders an empty view whose `testID` names the stream, such as `video stream-0`.
 */
import { View } from 'react-native';
import type { RtcVideoViewProps } from './types';

export function RtcVideoView({ streamUrl, style }: RtcVideoViewProps) {
  return <View testID={`video ${streamUrl}`} style={style} />;
}
