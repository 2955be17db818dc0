/*
 * Draws the small square preview of a favourite's media. A video is handed to the player
 * component, which gets no onPress from here; pictures and files share one button that differs in
 * its content.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { NativeImVideo } from '../../NativeImVideo';
import { FavoritePicture } from '../FavoritePicture';

interface FavoritePreviewButtonProps {
  kind: 'image' | 'video' | 'file';
  uri: string;
  /** Left out for what can't be opened here. */
  onPress?: () => void;
}

/**
 * Shared by all three kinds, so that rows line up whichever is shown.
 */
const SIZE = { width: 56, height: 56, borderRadius: 8 };

export function FavoritePreviewButton({ kind, uri, onPress }: FavoritePreviewButtonProps) {
  const t = useT();
  if (kind === 'video') {
    return (
      <View style={[SIZE, { overflow: 'hidden' }]}>
        <NativeImVideo uri={uri} small />
      </View>
    );
  }
  // Without onPress the button is disabled but still drawn, so the user sees what kind of thing
  // was kept.
  return (
    <Pressable
      accessibilityLabel={t('social.messageImageOpen')}
      disabled={!onPress}
      className="items-center justify-center active:opacity-70"
      style={SIZE}
      onPress={onPress}
    >
      {kind === 'image' ? (
        <FavoritePicture uri={uri} style={SIZE} />
      ) : (
        <Icon as={FileText} size={26} className="text-fg-secondary" />
      )}
    </Pressable>
  );
}
