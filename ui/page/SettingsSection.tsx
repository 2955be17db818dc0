/*
 * Turns row descriptions into one card of list rows with hairlines between them. A row gets a
 * tinted icon, a title, notes under the title and a trailing part. When the window is narrow for
 * the text size, the value moves from the trailing edge to a note under the subtitle. Both places
 * follow the same `isNarrow` flag, so the value isn't drawn twice.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ListItem } from '@/ui/rows/ListItem';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { HStack } from '@/ui/toolkit/HStack';
import type { IconGlyph } from '@/ui/toolkit/Icon';
import { SettingsMenuChevron } from './SettingsMenuChevron';
import { SettingsMenuIcon } from './SettingsMenuIcon';
import { SettingsPageCard } from './SettingsPageCard';
import {
  SETTINGS_MENU_DESCRIPTION_TEXT_STYLE,
  SETTINGS_MENU_ROW_MIN_HEIGHT,
  SETTINGS_MENU_ROW_PADDING_HORIZONTAL,
  SETTINGS_MENU_ROW_PADDING_VERTICAL,
  SETTINGS_MENU_TITLE_TEXT_STYLE,
} from './settingsMenuMetrics';

export interface SettingsSectionRow {
  /**
   * Must be unique within a section, since it serves as the React key.
   */
  key: string;
  icon: IconGlyph;
  title: string;
  subtitle?: string;
  /** The current value, at the trailing edge. */
  value?: string;
  /** Takes the place of the value and the chevron. */
  trailing?: ReactNode;
  /**
   * Also decides on the chevron: the default trailing part draws one when this is set.
   */
  onPress?: () => void;
  disabled?: boolean;
  danger?: boolean;
  /** The subtitle and the value ask for attention. */
  warning?: boolean;
  /** Drawn under the row. */
  expandedContent?: ReactNode;
}

/**
 * In points at the standard text size; at a font scale of 1.3 it becomes 172.
 */
const VALUE_MAX_WIDTH = 132;
/** Of a window in which title and value have no room side by side, at the standard text size. */
const NARROW_WIDTH = 300;
/**
 * Covers the row's padding of 14, the icon box of 36 and 12 more for the gap after it, so the line
 * begins about where the title does.
 */
const DIVIDER_START = 62;
const DIVIDER_END = 14;

/**
 * A divider follows a row if another row comes next or if the row has expanded content, which the
 * line then sets apart. Three plain rows get two dividers; a single expanded row gets one.
 */
export function SettingsSection({ rows }: { rows: readonly SettingsSectionRow[] }) {
  if (rows.length === 0) return null;
  return (
    <SettingsPageCard>
      {rows.map((row, index) => (
        <Fragment key={row.key}>
          <SectionRow row={row} />
          {row.expandedContent || index < rows.length - 1 ? <Divider /> : null}
          {row.expandedContent}
        </Fragment>
      ))}
    </SettingsPageCard>
  );
}

function SectionRow({ row }: { row: SettingsSectionRow }) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  const noteColor = useNoteColor(row.warning);
  // Dividing by the font scale measures the window against the text: 375 points at a scale of 1.3
  // count as about 288, which is narrow, while at 1 they are not.
  const isNarrow = useWindowDimensions().width / useFontScale() < NARROW_WIDTH;
  const notes = isNarrow ? [row.subtitle, row.value] : [row.subtitle];
  // A `trailing` of null or undefined falls back to the default part. A value shown as a note
  // keeps the primary text colour unless the row warns.
  return (
    <ListItem
      leading={<SettingsMenuIcon as={row.icon} danger={row.danger} />}
      title={
        <Text
          style={[
            SETTINGS_MENU_TITLE_TEXT_STYLE,
            { color: row.danger ? brand.errorAccent : text.primary },
          ]}
        >
          {row.title}
        </Text>
      }
      subtitle={notes.map((note) =>
        note ? (
          <Text
            key={note}
            numberOfLines={isNarrow ? undefined : 2}
            style={[
              SETTINGS_MENU_DESCRIPTION_TEXT_STYLE,
              { color: note === row.value && !row.warning ? text.primary : noteColor },
            ]}
          >
            {note}
          </Text>
        ) : null,
      )}
      trailing={row.trailing ?? <DefaultTrailing row={row} isNarrow={isNarrow} />}
      aria-expanded={row.expandedContent ? true : undefined}
      onPress={row.onPress}
      disabled={row.disabled}
      style={styles.row}
    />
  );
}

/**
 * Leaves the value out on a narrow window, where `SectionRow` has already put it among the notes.
 */
function DefaultTrailing({ row, isNarrow }: { row: SettingsSectionRow; isNarrow: boolean }) {
  const color = useNoteColor(row.warning);
  const maxWidth = Math.round(VALUE_MAX_WIDTH * useFontScale());
  return (
    <HStack className="items-center gap-[4px]">
      {row.value && !isNarrow ? (
        <Text
          numberOfLines={2}
          style={[SETTINGS_MENU_DESCRIPTION_TEXT_STYLE, styles.value, { color, maxWidth }]}
        >
          {row.value}
        </Text>
      ) : null}
      {row.onPress ? <SettingsMenuChevron /> : null}
    </HStack>
  );
}

/**
 * Shared by the notes and the trailing value, so that a warning colours both alike.
 */
function useNoteColor(isWarning = false): string {
  const { warningText } = useBrandTokens();
  const { secondary } = useTextTokens();
  return isWarning ? warningText : secondary;
}

/**
 * Scales its own margins, as a plain `View` doesn't, and so stays in line with the row, whose
 * padding grows too.
 */
function Divider() {
  const text = useTextTokens();
  const fontScale = useFontScale();
  const alpha = useThemeTokenMode() === 'dark' ? 0.08 : 0.06;
  return (
    <View
      style={{
        height: StyleSheet.hairlineWidth,
        marginStart: Math.round(DIVIDER_START * fontScale),
        marginEnd: Math.round(DIVIDER_END * fontScale),
        backgroundColor: rgbaFromHex(text.primary, alpha),
      }}
    />
  );
}

/**
 * Given unscaled, because `ListItem` multiplies heights and padding by the font scale.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: SETTINGS_MENU_ROW_MIN_HEIGHT,
    paddingHorizontal: SETTINGS_MENU_ROW_PADDING_HORIZONTAL,
    paddingVertical: SETTINGS_MENU_ROW_PADDING_VERTICAL,
  },
  value: { textAlign: 'right' },
});
