import { type Ref, useSyncExternalStore } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { RtcVideoView } from '@/platform/rtc/RtcVideoView';
import {
  getNativeLiveRoomSnapshot,
  type NativeLiveRoomSnapshot,
  subscribeNativeLiveRoom,
} from '../../media/liveRoomSnapshot';
import type { LiveVideoFit } from '../../room/liveRoomPresentation';

interface NativeLiveVideoSurfaceProps extends ViewProps {
  roomId: string;
  /** Whose picture; else the own one, or somebody else's. */
  userId?: string;
  local?: boolean;
  overlay?: boolean;
  objectFit?: LiveVideoFit;
  ref?: Ref<View>;
}

/** The one place where a stream of a live room becomes a picture. */
export function NativeLiveVideoSurface(props: NativeLiveVideoSurfaceProps) {
  const { roomId, userId, local = false, overlay = false, objectFit = 'contain', ...view } = props;
  // A text is the same as long as what it tells is: a speaking mark draws no picture anew.
  const shown = useSyncExternalStore(subscribeNativeLiveRoom, () =>
    describePicture(getNativeLiveRoomSnapshot(), roomId, userId, local),
  );
  const zOrder = overlay ? 1 : 0;
  return (
    <View {...view}>
      {shown ? (
        <RtcVideoView
          key={zOrder}
          streamUrl={shown.slice(1)}
          isMirrored={shown.startsWith('m')}
          fit={objectFit}
          zOrder={zOrder}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}

/** "m" or "-" for a mirrored picture or a plain one, then the stream; empty without a picture. */
function describePicture(
  live: NativeLiveRoomSnapshot,
  roomId: string,
  userId: string | undefined,
  local: boolean,
): string {
  if (live.roomId !== roomId) return '';
  const peer = live.peers.find((one) => (userId ? one.userId === userId : one.local === local));
  if (!peer?.video || !peer.streamURL) return '';
  const isOwnMirrored = live.previewMirror ?? live.cameraFacing === 'front';
  return `${(peer.local ? isOwnMirrored : peer.mirrored) ? 'm' : '-'}${peer.streamURL}`;
}
