/*
 * Draws a bottom bar from plain items and leaves navigation to the caller, who says which item has
 * focus, how its icon is drawn and what a press does. `FloatingTabBar` pads the row by the
 * screen's insets, and `TabItem` picks one colour for icon and label and lays the unread badge
 * over the icon.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FLOATING_TAB_BAR_HEIGHT } from '@/frame/tabs/floatingTabBarInset';
import { FLOATING_TAB_BAR_LABEL } from '@/frame/tabs/floatingTabBarLabel';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { FloatingTabBarUnreadBadge } from './FloatingTabBarUnreadBadge';

/**
 * Sizes the box and is handed to `renderIcon` too, so the badge, which is placed against the box,
 * meets the corner of an icon that fills it.
 */
const ICON_SIZE = 24;

/**
 * One tab as the bar sees it; `NavigationFloatingTabBar` and `MessageDock` build these.
 */
export interface FloatingTabBarItem {
  /**
   * Serves as the React key, so it must be unique within a bar and stay the same between renders.
   */
  key: string;
  title: string;
  /** The title, where left out. */
  accessibilityLabel?: string;
  focused: boolean;
  /**
   * The bar passes in colour and size, so the caller need not know the theme.
   */
  renderIcon: (look: { color: string; focused: boolean; size: number }) => ReactNode;
  onPress: () => void;
  onLongPress?: () => void;
  /**
   * Left out, it counts as 0.
   */
  badge?: number;
  badgeUnknown?: boolean;
}

/** Lies over the content, which keeps `getFloatingTabBarContentInset` free at its end. */
export function FloatingTabBar({ items }: { items: readonly FloatingTabBarItem[] }) {
  const brand = useBrandTokens();
  // The side insets keep the tabs clear of a cutout in landscape. They are applied as padding, so
  // the background still reaches the edges.
  const { bottom, left, right } = useSafeAreaInsets();
  return (
    <Box
      testID="floating-tab-container"
      accessibilityRole="tablist"
      className="absolute right-0 bottom-0 left-0 flex-row"
      style={{
        borderTopWidth: StyleSheet.hairlineWidth,
        borderTopColor: brand.sheetBorder,
        backgroundColor: brand.navigationSurface,
        paddingBottom: getSystemBottomInset(bottom),
        paddingLeft: left,
        paddingRight: right,
      }}
    >
      {items.map((item) => (
        <TabItem key={item.key} item={item} />
      ))}
    </Box>
  );
}

/**
 * Takes an equal share of the width and the fixed bar height; the bottom inset is added outside
 * it, by the padding of the bar. A long title is cut to one line.
 */
function TabItem({ item }: { item: FloatingTabBarItem }) {
  const { title, focused, badge = 0, badgeUnknown } = item;
  const brand = useBrandTokens();
  const text = useTextTokens();
  const color = focused ? brand.accentHighlight : text.muted;
  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={focused}
      accessibilityLabel={item.accessibilityLabel ?? title}
      onPress={item.onPress}
      onLongPress={item.onLongPress}
      android_ripple={{ color: brand.disabledSurface }}
      className="flex-1 items-center justify-center gap-[2px] overflow-hidden"
      style={{ height: FLOATING_TAB_BAR_HEIGHT }}
    >
      <Box style={{ width: ICON_SIZE, height: ICON_SIZE }}>
        {item.renderIcon({ color, focused, size: ICON_SIZE })}
        <FloatingTabBarUnreadBadge count={badge} unknown={badgeUnknown} />
      </Box>
      <Text
        numberOfLines={1}
        className="max-w-full text-center"
        style={{ ...FLOATING_TAB_BAR_LABEL, color }}
      >
        {title}
      </Text>
    </Pressable>
  );
}
