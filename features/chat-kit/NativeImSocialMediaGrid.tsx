/*
 * Lays the media of a post out in rows of square tiles, each drawn by the single-media component.
 * With `onRemove` each tile also gets a delete button, which passes on the item's id; the list
 * itself belongs to the caller, who has to take the item out.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { NativeImSocialMedia } from './NativeImSocialMedia';

interface NativeImSocialMediaItem {
  /**
   * Serves as the React key too, so it must be unique within the list.
   */
  readonly id: string;
  readonly url: string;
  /** The file that was picked. */
  readonly localUri?: string;
  readonly mediaType?: 'image' | 'video';
}

interface NativeImSocialMediaGridProps {
  /**
   * A picked file is shown from `localUri` where there is one, and from `url` otherwise.
   */
  items: readonly NativeImSocialMediaItem[];
  /** Offers to take an item away. */
  onRemove?: (id: string) => void;
}

export function NativeImSocialMediaGrid({ items, onRemove }: NativeImSocialMediaGridProps) {
  const t = useT();
  const { pageBg, errorAccent } = useBrandTokens();
  // An empty list leaves no empty row behind.
  if (items.length === 0) return null;
  return (
    <View style={styles.grid}>
      {items.map(({ id, url, localUri, mediaType }) => (
        <View key={id} style={styles.tile}>
          <NativeImSocialMedia uri={localUri ?? url} mediaType={mediaType} />
          {onRemove ? (
            <Pressable
              accessibilityLabel={t('common.delete')}
              hitSlop={8}
              onPress={() => onRemove(id)}
              style={[styles.remove, { backgroundColor: pageBg }]}
            >
              <Icon as={X} size={14} color={errorAccent} />
            </Pressable>
          ) : null}
        </View>
      ))}
    </View>
  );
}

/**
 * Three tiles take 93 % of the width, and their two gaps 16 px, which fits from about 229 px on; a
 * fourth tile would need 124 % and wraps. The delete button is 28 px wide, and its `hitSlop` of 8
 * on either side makes 44 px to press.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { width: '31%', aspectRatio: 1 },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
});
