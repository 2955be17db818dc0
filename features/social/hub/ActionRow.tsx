/*
 * Draws one pressable row with an icon, a title, and optionally a second line and a figure at the
 * end. The texts and the figure are also joined into a single label for screen readers.
 */
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialHomeStyles as styles } from './socialHomeStyles';

interface ActionRowProps {
  icon: IconGlyph;
  title: string;
  /**
   * Left out or empty, it takes no line, so the title stands alone.
   */
  subtitle?: string;
  /** Shown whenever it is known, also a 0. */
  value?: number;
  onPress: () => void;
}

export function ActionRow({ icon, title, subtitle, value, onPress }: ActionRowProps) {
  const { cancelSurface, optionRecommendedSurface, primaryBorder } = useBrandTokens();
  // The label drops only undefined parts, so a 0 is read out too: a title "Followers" with value 0
  // and no subtitle gives "Followers, 0". The visible figure follows the same test against
  // undefined.
  return (
    <Pressable
      accessibilityLabel={[title, subtitle, value].filter((part) => part !== undefined).join(', ')}
      android_ripple={{ color: cancelSurface }}
      style={styles.row}
      onPress={onPress}
    >
      <View style={[styles.iconChip, { backgroundColor: optionRecommendedSurface }]}>
        <Icon as={icon} size={18} color={primaryBorder} />
      </View>
      <View className="min-w-0 flex-1">
        <Text style={styles.rowTitle}>{title}</Text>
        {subtitle ? (
          <Text className="text-fg-muted" style={styles.rowSubtitle}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      {value === undefined ? null : (
        <Text style={[styles.rowValue, { color: primaryBorder }]}>{value}</Text>
      )}
    </Pressable>
  );
}
