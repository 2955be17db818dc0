/*
 * Draws the actions of a message in the arrangement that `arrangeActions` gives: a row of tiles,
 * then cards of rows. Tiles and rows look up their icon by the action's id and hand the press
 * straight to its `onPress`, so no state is kept here.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ImMessageAction } from '../useImMessageActionSheet';
import { iconForAction } from './actionIcons';
import { arrangeActions } from './arrangeActions';

interface ActionListProps {
  actions: readonly ImMessageAction[];
}

/** The most wanted actions as tiles, all others in cards below them. */
export function ActionList({ actions }: ActionListProps) {
  // With no tiles the whole row is left out. Each card is keyed by the id of its first action.
  const { tiles, cards } = arrangeActions(actions);
  const { actionSurface } = useBrandTokens();
  return (
    <>
      {tiles.length > 0 ? (
        <View className="flex-row gap-[10px]">
          {tiles.map((action) => (
            <Tile key={action.id} action={action} />
          ))}
        </View>
      ) : null}
      {cards.map((card) => (
        <View
          key={card[0]?.id}
          className="overflow-hidden rounded-[16px]"
          style={{ backgroundColor: actionSurface }}
        >
          {card.map((action, index) => (
            <Row key={action.id} action={action} hasDivider={index > 0} />
          ))}
        </View>
      ))}
    </>
  );
}

/**
 * Tiles share the width evenly through `flex-1`; `min-w-0` lets them get narrower than their
 * label, which is then cut to one line.
 */
function Tile({ action: { id, label, onPress } }: { action: ImMessageAction }) {
  const { actionSurface } = useBrandTokens();
  const { primary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      className="min-h-[92px] min-w-0 flex-1 items-center justify-center gap-[8px] rounded-[16px] px-[6px] active:opacity-70"
      style={{ backgroundColor: actionSurface }}
      onPress={onPress}
    >
      <Icon as={iconForAction(id)} size={23} color={primary} />
      <Text size="sm" numberOfLines={1}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The caller asks for a divider on all rows but the first, so a card of three has two. The line
 * lies over the row's top edge and takes no height. It starts at 56, where the label does: 18 of
 * padding, 22 of icon and 16 of gap.
 */
function Row({ action, hasDivider }: { action: ImMessageAction; hasDivider: boolean }) {
  const { id, label, destructive, onPress } = action;
  const { errorAccent, sheetBorder } = useBrandTokens();
  const { primary } = useTextTokens();
  // One colour for icon and label, so that a destructive row stands out as a whole.
  const color = destructive ? errorAccent : primary;
  return (
    <Pressable
      accessibilityLabel={label}
      className="min-h-[60px] flex-row items-center gap-[16px] px-[18px] py-[8px] active:opacity-70"
      onPress={onPress}
    >
      {hasDivider ? (
        <View
          className="absolute left-[56px] right-0 top-0"
          style={{ height: StyleSheet.hairlineWidth, backgroundColor: sheetBorder }}
        />
      ) : null}
      <Icon as={iconForAction(id)} size={22} strokeWidth={1.8} color={color} />
      <Text className="flex-1" style={{ color }}>
        {label}
      </Text>
    </Pressable>
  );
}
