/*
 * Shows a still tile for a film and, after a press, mounts the player over it. Opening is
 * asynchronous: the press checks that playback is allowed, waits for the video cache to be
 * configured, checks again, and only then sets the state that mounts the player. Closing, an error
 * that is dismissed, and the loss of playback all lead back to the tile.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingMedia';
import '@/ui/i18n/messages/messagingVoice';
import { Image } from 'expo-image';
import Play from 'lucide-react-native/icons/play';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  captureNativeImPlaybackScope,
  useNativeImPlaybackAvailability,
} from '@/im/rtc/playbackGuard';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { configureNativeImVideoCache } from './media/configureNativeImVideoCache';
import { LONG_PRESS_MS } from './media/message/mediaSizes';
import type { VideoPreviewInput } from './media/video/useVideoPreview';
import { VideoPreview } from './media/video/VideoPreview';

/**
 * What isn't taken out by name below goes to the player unchanged, so a new field of
 * `VideoPreviewInput` reaches it without a change here.
 */
interface NativeImVideoProps extends VideoPreviewInput {
  /** A "data:" address does as well. */
  thumbnail?: string;
  /** Fills a small box, without words. */
  small?: boolean;
  onLongPress?: () => void;
}

/** A film's picture; a press plays the film over the whole screen. */
export function NativeImVideo({
  thumbnail,
  small = false,
  onLongPress,
  ...video
}: NativeImVideoProps) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const isAvailable = useNativeImPlaybackAvailability();
  // Bound to the address of the film, so that an opening begun for one film can be told from one
  // for another.
  const isCurrent = useNativeImOperationScope(`video-preview:${video.uri}`);
  const poster = useLoadableAddress(thumbnail);
  const [isOpen, setOpen] = useState(false);
  // A ref, because it changes at once. State would only be seen after the next render, and a quick
  // second press could start opening twice.
  const isOpening = useRef(false);
  // Closes the film during the render in which playback is lost. Since `isOpen` is then false, the
  // film doesn't come back by itself when playback returns; it takes another press.
  if (isOpen && !isAvailable) setOpen(false);

  // Handles its own failures, which is why the press can leave its promise unawaited.
  const open = async () => {
    // Captured at each press, so that the check after the wait refers to the moment of this press.
    const isPlayable = captureNativeImPlaybackScope();
    // Leaves before the flag is set, so a refused press doesn't block a later one.
    if (isOpening.current || !isCurrent() || !isPlayable()) return;
    isOpening.current = true;
    try {
      // Has to end before the player mounts, since `setOpen` comes only after it.
      await configureNativeImVideoCache();
      // Both may have changed during the wait. Without this second look, a film could open for a
      // tile or session that has moved on.
      if (isCurrent() && isPlayable()) setOpen(true);
    } catch (error) {
      // A failure is told only while its film still is the current one; otherwise it passes in
      // silence.
      if (isCurrent()) notifyRecoverableError(error, 'APP-MEDIA-001');
    }
    // Reached after a failure too, because the `catch` doesn't throw again; the next press may
    // then try once more.
    isOpening.current = false;
  };
  const close = () => setOpen(false);
  return (
    <>
      <Pressable
        accessibilityLabel={t('social.messageVideoFullscreen')}
        disabled={!isAvailable}
        onPress={() => void open()}
        onLongPress={onLongPress}
        delayLongPress={LONG_PRESS_MS}
        style={[styles.tile, !small && styles.large, { backgroundColor: brand.actionSurface }]}
      >
        {poster ? (
          <Image
            source={{ uri: poster }}
            cachePolicy="memory-disk"
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
        ) : null}
        <View style={[styles.badge, { backgroundColor: brand.pageBg }]}>
          <Icon as={Play} size={24} color={text.primary} />
        </View>
        {small ? null : (
          <Text style={[styles.caption, { backgroundColor: brand.pageBg }]}>
            {t('social.messageVideoFullscreen')}
          </Text>
        )}
      </Pressable>
      {isOpen ? (
        <FeatureErrorBoundary code="APP-MEDIA-001" inline onDismiss={close}>
          <VideoPreview {...video} onClose={close} />
        </FeatureErrorBoundary>
      ) : null}
    </>
  );
}

/**
 * Only the large tile has a least height of 96; a small one fits the box around it. The badge's
 * radius is half of its 44 px, which makes it a circle.
 */
const styles = StyleSheet.create({
  tile: {
    width: '100%',
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 12,
    overflow: 'hidden',
  },
  large: { minHeight: 96 },
  badge: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  // Readable on any picture.
  caption: {
    paddingHorizontal: 6,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 16,
  },
});
