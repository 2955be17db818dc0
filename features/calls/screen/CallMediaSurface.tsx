import { StyleSheet, View } from 'react-native';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import { useRtcPeers } from '@/im/rtc/media/useRtcPeers';
import { RtcVideoView } from '@/platform/rtc/RtcVideoView';

interface CallMediaSurfaceProps {
  media: MediaSession;
  /** The own pictures, or the others'. */
  local: boolean;
  zOrder: 0 | 1;
}

/** The pictures of a call's room, side by side. */
export function CallMediaSurface({ media, local, zOrder }: CallMediaSurfaceProps) {
  const peers = useRtcPeers(media);
  return (
    <View style={styles.surface}>
      {peers.map(({ userId, video, streamURL, mirrored, ...peer }) =>
        video && streamURL && peer.local === local ? (
          <RtcVideoView
            // A view keeps the order that it was made with.
            key={`${userId}:${zOrder}`}
            streamUrl={streamURL}
            isMirrored={mirrored}
            zOrder={zOrder}
            style={styles.picture}
          />
        ) : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', backgroundColor: '#000000' },
  picture: { flex: 1, height: '100%' },
});
