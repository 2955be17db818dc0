/*
 * Draws a message's attachment in one of two forms: an inline picture when the kind is image and
 * useAttachment yields an address, otherwise a tile with an icon and the name. Both forms open the
 * address through that same hook. A picture that fails to load calls `markFailed`, which empties
 * the address, so the next render falls through to the tile, now disabled and labelled as
 * unavailable.
 */
import '@/ui/i18n/messages/chatErrors';
import { Image } from 'expo-image';
import FileGlyph from 'lucide-react-native/icons/file';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { readFileName } from '@/im/model/mediaMetadata';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useAttachment } from './useAttachment';

interface MessageFileProps {
  message: CommunityMessage;
  kind: 'image' | 'video' | 'file';
  onLongPress: () => void;
}

const IMAGE_HEIGHT = 178;
/** Beside a picture there is room for the avatar, and for the other side's. */
const IMAGE_MARGINS = 112;

/** A picture as it is, and everything else by its name. A press opens it. */
export function MessageFile({ message, kind, onLongPress }: MessageFileProps) {
  const t = useT();
  const window = useWindowDimensions();
  const { secondary } = useTextTokens();
  const { url, open, markFailed } = useAttachment(message);
  const name = readFileName(message.content.name);
  // An image without an address skips this branch too, so at least its name is still shown.
  if (url && kind === 'image') {
    // The window's width less the margins, held between 120 and 230: a window of 320 gives 208,
    // one of 400 gives 288 and so 230, and one of 200 gives 88 and so 120.
    const width = Math.max(120, Math.min(230, window.width - IMAGE_MARGINS));
    return (
      <Pressable
        accessibilityLabel={t('community.messages.openImage')}
        onPress={() => void open()}
        onLongPress={onLongPress}
      >
        <Image
          source={url}
          accessibilityLabel={t('community.messages.image')}
          cachePolicy="none"
          contentFit="contain"
          style={{ width, height: IMAGE_HEIGHT }}
          onError={markFailed}
        />
      </Pressable>
    );
  }
  return (
    <Pressable
      disabled={!url}
      className="active:opacity-70"
      style={styles.tile}
      onPress={() => void open()}
      onLongPress={onLongPress}
    >
      <Icon as={kind === 'video' ? Video : FileGlyph} size={24} color={secondary} />
      <View style={styles.texts}>
        <Text size="sm" numberOfLines={2}>
          {name || t('community.messages.attachment')}
        </Text>
        <Text size="xs" className="text-fg-muted">
          {t(url ? 'community.messages.openFile' : 'social.mediaUnavailable')}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flexShrink: 1, minWidth: 0 },
});
