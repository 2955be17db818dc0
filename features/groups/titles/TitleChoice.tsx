/*
 * Draws one title as a checkbox row in the title’s own colour. It holds no state: a press is only
 * reported, and the parent decides whether the tick changes.
 */
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useGroupTitleColors } from '../../messaging-kit/useGroupTitleColors';
import { CheckCircle } from '../members/CheckCircle';

interface TitleChoiceProps {
  title: GroupTitle;
  chosen: boolean;
  /**
   * Also set for an unticked row when the member has as many titles as allowed, not only when
   * editing is impossible.
   */
  disabled: boolean;
  onPress: () => void;
}

export function TitleChoice({ title, chosen, disabled, onPress }: TitleChoiceProps) {
  const colors = useGroupTitleColors();
  // The label and the checked state sit on the row itself, so the tests can find it by role and
  // name.
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={title.name}
      aria-checked={chosen}
      disabled={disabled}
      className="min-h-[44px] flex-row items-center justify-between active:opacity-60 disabled:opacity-50"
      onPress={onPress}
    >
      <Text className="flex-1" style={{ color: colors[title.color] }}>
        {title.name}
      </Text>
      <CheckCircle isOn={chosen} />
    </Pressable>
  );
}
