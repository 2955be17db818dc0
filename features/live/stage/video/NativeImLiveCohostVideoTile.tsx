/*
 * Fills its parent with the video surface of one speaker and lays a notice over it until the
 * caller reports the picture as subscribed. After a failure the notice can double as a retry
 * button, which calls expectNativeLivePeer for this user. The tile keeps no state, so the notice
 * changes or goes only when the props do.
 */
import '@/ui/i18n/messages/liveStage';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { expectNativeLivePeer } from '../../media/livePeers';
import type { LiveVideoFit } from '../../room/liveRoomPresentation';
import { NativeLiveVideoSurface } from './NativeLiveVideoSurface';

interface NativeImLiveCohostVideoTileProps {
  roomId: string;
  userId: string;
  local: boolean;
  /** Until then a cover hides the tile. */
  subscribed: boolean;
  /**
   * Has an effect only while subscribed is false, because the notice is absent otherwise.
   */
  failed?: boolean;
  overlay: boolean;
  objectFit?: LiveVideoFit;
  /**
   * Decides both whether a failed tile can be pressed and which failure text it shows.
   */
  retryEnabled: boolean;
}

/** The picture of somebody who speaks in the room. */
export function NativeImLiveCohostVideoTile(props: NativeImLiveCohostVideoTileProps) {
  const { userId, failed = false, overlay, objectFit = 'cover', retryEnabled } = props;
  const t = useT();
  const { cancelSurface } = useBrandTokens();
  // Both are needed, so a tile that is still loading cannot be pressed.
  const canRetry = failed && retryEnabled;
  const failure = retryEnabled ? 'social.liveVideoRetry' : 'social.liveVideoUnavailableTitle';
  // The surface is mounted from the start, beneath the cover, and does not wait for subscribed.
  return (
    <View style={styles.tile}>
      <NativeLiveVideoSurface
        roomId={props.roomId}
        userId={userId}
        local={props.local}
        overlay={overlay}
        objectFit={objectFit}
        style={StyleSheet.absoluteFill}
      />
      {props.subscribed ? null : (
        <Pressable
          disabled={!canRetry}
          accessibilityRole={canRetry ? 'button' : 'none'}
          onPress={() => expectNativeLivePeer(userId, 'video')}
          style={[styles.cover, { backgroundColor: cancelSurface }]}
        >
          <Text size="xs" className="text-center text-fg-secondary">
            {t(failed ? failure : 'social.liveVideoLoadingTitle')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: '#000000' },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 6,
  },
});
