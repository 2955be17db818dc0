/*
 * Draws one title of the managed list in its colour, with buttons to move it up or down, edit it
 * and delete it. The row changes nothing itself: each press goes to the parent, which knows the
 * order and sends the change. All four buttons share one small component, so they look and dim
 * alike.
 */
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useGroupTitleColors } from '../../messaging-kit/useGroupTitleColors';

interface TitleRowProps {
  title: GroupTitle;
  /**
   * Turns off all four buttons, whatever the place of the row.
   */
  disabled: boolean;
  /**
   * The first row can't go up and the last can't go down; a title that is alone is both, and keeps
   * only editing and deleting.
   */
  isFirst: boolean;
  isLast: boolean;
  /**
   * The step in the list, where -1 is towards the top.
   */
  onMove: (by: 1 | -1) => void;
  onEdit: () => void;
  onRemove: () => void;
}

export function TitleRow(props: TitleRowProps) {
  const { title, disabled, isFirst, isLast, onMove, onEdit, onRemove } = props;
  const t = useT();
  const colors = useGroupTitleColors();
  return (
    <View className="flex-row items-center">
      <Text numberOfLines={1} className="flex-1" style={{ color: colors[title.color] }}>
        {title.name}
      </Text>
      <RowButton
        icon={ArrowUp}
        label={t('groupTitles.moveUp')}
        disabled={disabled || isFirst}
        onPress={() => onMove(-1)}
      />
      <RowButton
        icon={ArrowDown}
        label={t('groupTitles.moveDown')}
        disabled={disabled || isLast}
        onPress={() => onMove(1)}
      />
      <RowButton icon={Pencil} label={t('common.edit')} disabled={disabled} onPress={onEdit} />
      <RowButton icon={Trash2} label={t('common.delete')} disabled={disabled} onPress={onRemove} />
    </View>
  );
}

interface RowButtonProps {
  icon: IconGlyph;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * An icon has no text to be read out, so the label is required and goes to accessibility only.
 */
function RowButton({ icon, label, disabled, onPress }: RowButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="h-[44px] w-[40px] items-center justify-center active:opacity-60 disabled:opacity-30"
      onPress={onPress}
    >
      <Icon as={icon} size={17} className="text-fg-secondary" />
    </Pressable>
  );
}
