/*
 * Shows the actions for one conversation as rows in a sheet. It keeps no state of its own: the
 * caller says whether the sheet is open, which rows it has and what a press does. A press runs the
 * row's own onPress and nothing else, while the header and the shell both report closing through
 * onClose.
 */
import '@/ui/i18n/messages/messagingHome';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface ConversationMenuItem {
  /**
   * Serves as the React key of the row, so it has to be unique within one menu.
   */
  id: string;
  label: string;
  icon: IconGlyph;
  /**
   * Gives icon and label the error accent; left out, both take the primary text colour.
   */
  destructive?: boolean;
  onPress: () => void;
}

interface NativeImConversationContextMenuProps {
  open: boolean;
  items: readonly ConversationMenuItem[];
  onClose: () => void;
}

/**
 * These three set the row's layout and also the divider's inset, 16 + 20 + 14 = 50, so that the
 * line starts where the label does.
 */
const SIDE = 16;
const ICON_SIZE = 20;
const GAP = 14;

/** What can be done with a conversation. Whoever gives the actions closes the sheet. */
export function NativeImConversationContextMenu(props: NativeImConversationContextMenuProps) {
  const { open, items, onClose } = props;
  const t = useT();
  const { errorAccent, sheetBorder } = useBrandTokens();
  const { primary } = useTextTokens();
  // An empty list keeps the sheet shut even while open is true, so a title without rows never
  // appears.
  return (
    <SheetShell isOpen={open && items.length > 0} onClose={onClose} scrollable={false}>
      <SheetHeader title={t('social.conversationActions')} onClose={onClose} noBorder />
      <View className="mx-[16px] overflow-hidden rounded-[16px] bg-brand-action-surface">
        {items.map(({ id, label, icon, destructive, onPress }, index) => {
          const color = destructive ? errorAccent : primary;
          return (
            <Pressable
              key={id}
              accessibilityLabel={label}
              className="active:opacity-[0.66]"
              style={styles.action}
              onPress={onPress}
            >
              {index > 0 ? (
                <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
              ) : null}
              <Icon as={icon} size={ICON_SIZE} color={color} />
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

/**
 * The divider is positioned absolutely, so it takes no part in the row's flex layout and adds
 * neither height nor a gap.
 */
const styles = StyleSheet.create({
  action: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    paddingHorizontal: SIDE,
    paddingVertical: 8,
  },
  divider: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: SIDE + ICON_SIZE + GAP,
    height: StyleSheet.hairlineWidth,
  },
});
