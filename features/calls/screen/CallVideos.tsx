/*
 * Lays the two sides of a video call over each other, one large and one as a thumbnail, and swaps
 * them on promotion. Both frames get the same measured area and margins, and one flag decides
 * which of them is small. Where the other side has no picture, an avatar takes its place in the
 * same frame, so swapping works there too.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { CallPerson } from '../call/callState';
import { NativeImInteractiveVideo } from '../NativeImInteractiveVideo';
import { CallMediaSurface } from './CallMediaSurface';
import { styles } from './callScreenStyles';

interface CallVideosProps {
  room: MediaSession;
  otherUserId: string;
  other: CallPerson;
  hasOwnPicture: boolean;
  hasOtherPicture: boolean;
  /** Else their picture is lost, or on its way. */
  isOtherCameraOff: boolean;
  /** Kept clear by the thumbnail. */
  top: number;
  /**
   * Like top, it also pads the large placeholder.
   */
  bottom: number;
}

/** The other one's picture fills the screen, one's own lies over it; promoting swaps them. */
export function CallVideos(props: CallVideosProps) {
  const { room, hasOwnPicture, hasOtherPicture, top, bottom } = props;
  // Zero until the first layout has been measured.
  const [area, setArea] = useState({ width: 0, height: 0 });
  const [isOwnLarge, setOwnLarge] = useState(false);
  // Without an own picture the other side is always large. The wish is kept, so an own picture
  // that returns is large again.
  const showsOwnLarge = isOwnLarge && hasOwnPicture;
  // Toggles what is shown rather than what was wished, so a press always asks for the opposite of
  // the visible layout.
  const frame = { ...area, top, bottom, onPromote: () => setOwnLarge(!showsOwnLarge) };
  // The small side gets zOrder 1 and the large one 0, so the thumbnail lies on top. After a swap
  // both numbers change along with the small flags; if they didn't, the large picture could cover
  // the small one.
  return (
    <View style={styles.videoCanvas} onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)}>
      <NativeImInteractiveVideo {...frame} small={showsOwnLarge}>
        {hasOtherPicture ? (
          <CallMediaSurface media={room} local={false} zOrder={showsOwnLarge ? 1 : 0} />
        ) : (
          <NoPicture {...props} isSmall={showsOwnLarge} />
        )}
      </NativeImInteractiveVideo>
      {hasOwnPicture ? (
        <NativeImInteractiveVideo {...frame} small={!showsOwnLarge}>
          <CallMediaSurface media={room} local zOrder={showsOwnLarge ? 0 : 1} />
        </NativeImInteractiveVideo>
      ) : null}
    </View>
  );
}

interface NoPictureProps extends CallVideosProps {
  isSmall: boolean;
}

function NoPicture({ otherUserId, other, isOtherCameraOff, isSmall, top, bottom }: NoPictureProps) {
  const t = useT();
  // Only the large placeholder needs room for the bars above and below. As a thumbnail it has no
  // padding, a smaller avatar and no text.
  const clear = isSmall ? null : { paddingTop: top, paddingBottom: bottom };
  return (
    <View style={[styles.videoPlaceholder, { gap: 12, backgroundColor: '#16161c' }, clear]}>
      <ImAvatar
        userId={otherUserId}
        name={other.name}
        uri={other.portraitUri}
        fallbackAddress={other.address}
        size={isSmall ? 56 : 112}
      />
      {isOtherCameraOff && !isSmall ? (
        <Text className="px-[24px] text-center" style={{ color: '#ffffff' }}>
          {t('social.callRemoteCameraOff')}
        </Text>
      ) : null}
    </View>
  );
}
