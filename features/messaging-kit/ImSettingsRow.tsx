/*
 * Fits a setting into the general `ListItem`: a label, an optional description below it and, at
 * the end, a value with a chevron or the caller's own control. Colours come from the theme on each
 * render, the measures from the fixed styles below. `ImSettingsToggle` builds on it by passing its
 * switch as `children`.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

interface ImSettingsRowProps {
  label: string;
  value?: string;
  description?: string;
  /**
   * The chevron appears only with this, so a row that leads nowhere doesn't look as if it did.
   */
  onPress?: () => void;
  disabled?: boolean;
  /**
   * Colours the label alone; description, value and chevron stay as they are.
   */
  danger?: boolean;
  /** The last one of its section has no line under it. */
  last?: boolean;
  /** In place of the value and the chevron. */
  children?: ReactNode;
}

/**
 * `children` replaces the value and chevron unless it is null or undefined. Passing `false`
 * therefore leaves the end of the row empty and doesn't bring them back.
 */
export function ImSettingsRow(props: ImSettingsRowProps) {
  const { label, value, description, onPress, disabled, danger, last, children } = props;
  const brand = useBrandTokens();
  const text = useTextTokens();
  return (
    <ListItem
      title={
        <Text style={[styles.label, { color: danger ? brand.errorAccent : text.primary }]}>
          {label}
        </Text>
      }
      subtitle={
        description ? (
          <Text style={[styles.description, { color: text.muted }]}>{description}</Text>
        ) : undefined
      }
      trailing={
        children ?? (
          <View style={styles.trailing}>
            {value ? (
              <Text numberOfLines={1} style={[styles.value, { color: text.secondary }]}>
                {value}
              </Text>
            ) : null}
            {onPress ? <Icon as={ChevronRight} size={14} color={text.muted} /> : null}
          </View>
        )
      }
      onPress={onPress}
      disabled={disabled}
      style={[
        styles.row,
        { borderBottomColor: brand.sheetBorder, opacity: disabled ? 0.5 : 1 },
        last && styles.last,
      ]}
    />
  );
}

/**
 * A label of 18 and padding of 2 × 11 make 40, so `minHeight` sets the height of a plain row.
 * `last` must follow `row` in the style list to remove its line. A long value shrinks within the
 * 150, so the chevron stays visible.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 46,
    paddingVertical: 11,
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  last: { borderBottomWidth: 0 },
  label: { fontSize: 12, lineHeight: 18 },
  // One point less than what a row leaves under its title.
  description: { fontSize: 10, lineHeight: 16, marginTop: -1 },
  trailing: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: 150 },
  value: { fontSize: 11, lineHeight: 17, flexShrink: 1 },
});
