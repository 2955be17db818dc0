/*
 * Draws a sheet with one row for each item it is given, under an optional caption. It keeps no
 * state: the caller decides whether it is open and what the rows do. Pressing a row calls that
 * item's onPress and nothing else, so an item that should close the menu has to do so itself, as
 * MemberHeader arranges for its items.
 */
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface MemberMenuItem {
  /**
   * Serves as the React key of the row too, so two items of one menu must not share a label.
   */
  readonly label: string;
  readonly icon: IconGlyph;
  readonly danger?: boolean;
  /**
   * The row stays in the list, faded and without reaction to presses, so the menu keeps its shape
   * while a change runs.
   */
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

interface MemberMenuProps {
  isOpen: boolean;
  /** What the actions count for. */
  caption?: string;
  items: readonly MemberMenuItem[];
  onClose: () => void;
}

/** What may be done about a member. */
export function MemberMenu({ isOpen, caption, items, onClose }: MemberMenuProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { primary } = useTextTokens();
  return (
    <SheetShell isOpen={isOpen} onClose={onClose}>
      <SheetHeader title={t('social.groupMemberManage')} onClose={onClose} noBorder />
      <View className="px-[16px] pb-[8px]">
        {caption ? (
          <Text size="sm" className="pb-[6px] text-center text-fg-muted">
            {caption}
          </Text>
        ) : null}
        {items.map(({ label, icon, danger, disabled, onPress }) => {
          // Icon and text share this colour, so a dangerous item stands out as a whole.
          const color = danger ? errorAccent : primary;
          return (
            <Pressable
              key={label}
              accessibilityLabel={label}
              disabled={disabled}
              className="min-h-[52px] flex-row items-center gap-[14px] active:opacity-60 disabled:opacity-40"
              onPress={onPress}
            >
              <Icon as={icon} size={20} color={color} />
              <Text className="flex-1" style={{ color }}>
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </SheetShell>
  );
}
