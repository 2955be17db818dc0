/*
 * Shows the full choice of reactions in titled sections, below a line that leads back to the short
 * row. Cells wrap after seven, as each takes a seventh of the width, and they behave as in the
 * short row because both use ReactionCell.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ReactionCell, type ReactionPickerProps } from './ReactionCell';
import { DEFAULT_REACTIONS, QUICK_REACTIONS } from './reactionIds';

/**
 * Holds the keys of the titles, since the text can only be had from `useT` while rendering. They
 * also serve as React keys, so each must differ.
 */
const SECTIONS = [
  ['social.messageRecentReactions', QUICK_REACTIONS],
  ['social.messageDefaultReactions', DEFAULT_REACTIONS],
] as const;

export function ReactionPalette(props: ReactionPickerProps & { onCollapse: () => void }) {
  const { onCollapse, ...picker } = props;
  const t = useT();
  return (
    <View className="gap-[8px] px-[16px] pb-[8px]">
      <Pressable
        className="min-h-[44px] flex-row items-center gap-[10px] active:opacity-70"
        onPress={onCollapse}
      >
        <Icon as={ArrowLeft} size={20} />
        <Text bold>{picker.controller.title}</Text>
      </Pressable>
      {SECTIONS.map(([title, ids]) => (
        <View key={title} className="gap-[4px]">
          <Text size="sm" accessibilityRole="header" className="text-fg-muted">
            {t(title)}
          </Text>
          <View className="flex-row flex-wrap">
            {ids.map((id) => (
              <ReactionCell key={id} id={id} {...picker} />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}
