/*
 * Draws a rounded card of pressable rows, with a label at the start, a value at the end and an
 * icon. The rows come ready from the caller, press handlers included, so the card keeps no state
 * of its own.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface ProfileRow {
  /**
   * Doubles as the React key, so two rows of one section must not share a label.
   */
  readonly label: string;
  /**
   * May be empty: a screen reader then hears the label alone, without a trailing colon.
   */
  readonly value: string;
  /** Of what a press does. */
  readonly icon: IconGlyph;
  readonly hint?: string;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

export function ProfileSection({ rows }: { rows: readonly ProfileRow[] }) {
  const { sheetBorder } = useBrandTokens();
  // Without rows the card is left out, so it takes no place and no gap among its neighbours on the
  // page.
  if (rows.length === 0) return null;
  return (
    <Box className="rounded-[18px] bg-brand-action-surface px-[18px]">
      {rows.map(({ label, value, icon, hint, disabled, onPress }, index) => (
        <Pressable
          key={label}
          accessibilityLabel={value ? `${label}: ${value}` : label}
          accessibilityHint={hint}
          disabled={disabled}
          className="min-h-[60px] flex-row items-center gap-[12px] py-[16px] active:opacity-60 disabled:opacity-50"
          style={{
            borderColor: sheetBorder,
            borderTopWidth: index > 0 ? StyleSheet.hairlineWidth : 0,
          }}
          onPress={onPress}
        >
          <Text size="sm" className="text-fg-secondary">
            {label}
          </Text>
          <Text size="sm" className="min-w-0 flex-1 text-right">
            {value}
          </Text>
          <Icon as={icon} size={14} className="text-fg-muted" />
        </Pressable>
      ))}
    </Box>
  );
}
