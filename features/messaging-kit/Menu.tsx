/*
 * Shows a list of actions hung under whatever element the caller draws as its trigger. A press
 * measures the trigger on screen, and the resulting place is also the open state: null means
 * closed. While a place is held, a dialog layer holds the panel, which draws a full-screen close
 * area first and the list over it. Dismissing the layer, pressing beside the list and choosing an
 * item all end in the same close call.
 */
import { type ReactNode, type Ref, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { HiddenHeading } from '@/ui/text/HiddenHeading';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface MenuItem {
  key: string;
  label: string;
  icon: IconGlyph;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The caller has to put all three on the element it draws: without the ref there is nothing to
 * measure, and a press then opens nothing.
 */
interface MenuTrigger {
  ref: Ref<View>;
  'aria-expanded': boolean;
  onPress: () => void;
}

interface MenuProps {
  /** For screen readers. */
  title: string;
  renderTrigger: (trigger: MenuTrigger) => ReactNode;
  items: readonly MenuItem[];
}

interface Place {
  top: number;
  right: number;
}

/**
 * A narrow window shrinks the list to keep the margin on both sides: 240 wide gives 240 - 2 * 16 =
 * 208 instead of 232.
 */
const WIDTH = 232;
const MARGIN = 16;
const GAP = 6;

/** A list of actions that opens under its trigger, at the same right edge. Choosing one closes it. */
export function Menu({ title, renderTrigger, items }: MenuProps) {
  const trigger = useRef<View>(null);
  const window = useWindowDimensions();
  const [place, setPlace] = useState<Place | null>(null);
  const close = () => setPlace(null);
  // Measures at each press, as the trigger may have moved since the last one. The right edge is
  // counted from the window's right side: in a window 390 wide, a trigger at x 334 that is 40 wide
  // gives 390 - 334 - 40 = 16.
  const open = () =>
    trigger.current?.measureInWindow((x, y, width, height) =>
      setPlace({ top: y + height + GAP, right: window.width - x - width }),
    );
  return (
    <>
      {renderTrigger({ ref: trigger, 'aria-expanded': place !== null, onPress: open })}
      {place ? (
        <Layer name="dialog" onDismiss={close}>
          <HiddenHeading title={title} />
          <MenuPanel place={place} items={items} onClose={close} />
        </Layer>
      ) : null}
    </>
  );
}

interface MenuPanelProps {
  place: Place;
  items: readonly MenuItem[];
  onClose: () => void;
}

/**
 * The height is capped to the room left under the trigger, and a longer list scrolls: a window 800
 * high, top 100 and a bottom inset of 34 leave 800 - 100 - 34 - 16 = 650.
 */
function MenuPanel({ place: { top, right }, items, onClose }: MenuPanelProps) {
  const t = useT();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { safetyCardBorder } = useBrandTokens();
  return (
    <>
      <Pressable
        accessibilityLabel={t('common.close')}
        style={StyleSheet.absoluteFill}
        onPress={onClose}
      />
      <View
        role="menu"
        className="absolute overflow-hidden rounded-[16px] border bg-brand-action-surface shadow-lg"
        style={{
          top,
          right,
          width: Math.min(WIDTH, window.width - 2 * MARGIN),
          maxHeight: window.height - top - insets.bottom - MARGIN,
          borderColor: safetyCardBorder,
        }}
      >
        <ScrollView bounces={false} contentContainerStyle={styles.list}>
          {items.map((item) => (
            <Pressable
              key={item.key}
              accessibilityRole="menuitem"
              accessibilityLabel={item.label}
              disabled={item.disabled}
              className="min-h-[48px] flex-row items-center gap-[12px] px-[16px] py-[8px] active:bg-brand-cancel-surface"
              style={{ opacity: item.disabled ? 0.4 : 1 }}
              onPress={() => {
                // Closes first, so the menu is already told to go when the action navigates or
                // opens something of its own.
                onClose();
                item.onPress();
              }}
            >
              <Icon as={item.icon} size={20} className="text-brand-action-icon" />
              <Text className="flex-1">{item.label}</Text>
            </Pressable>
          ))}
        </ScrollView>
      </View>
    </>
  );
}

const styles = StyleSheet.create({ list: { paddingVertical: 6 } });
