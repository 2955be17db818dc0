/*
 * Draws a small pressable with a muted icon and label. It keeps no state and does nothing by
 * itself: what a press means is up to the `onPress` it is given.
 */
import { Text } from '@/ui/text/Text';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialHomeStyles as styles } from './socialHomeStyles';

interface FeedActionProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

export function FeedAction({ icon, label, onPress }: FeedActionProps) {
  return (
    <Pressable className="active:opacity-70" style={styles.feedAction} onPress={onPress}>
      <Icon as={icon} size={16} className="text-fg-muted" />
      <Text className="text-fg-muted" style={styles.feedActionLabel}>
        {label}
      </Text>
    </Pressable>
  );
}
