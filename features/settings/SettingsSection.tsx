/*
 * Turns an array of row objects into one card of settings rows with hairline dividers.
 * SettingsSection places rows, dividers and expanded content; SectionRow maps one object onto a
 * ListItem and falls back to DefaultTrailing for the value and chevron. Nothing is stored here:
 * whether a row is expanded depends on the caller passing expandedContent. Sizes inside the
 * trailing part and the divider follow the user's font scale.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListItem } from '@/ui/rows/ListItem';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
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
   * Must be unique within a section, as it is the React key of the row and its expanded content.
   */
  key: string;
  icon: IconGlyph;
  title: string;
  /**
   * Cut off after two lines; an empty string counts as no subtitle.
   */
  subtitle?: string;
  /** The current value, at the trailing edge. */
  value?: string;
  /** Takes the place of the value and the chevron. */
  trailing?: ReactNode;
  /**
   * Also decides the chevron: a row without it gets none, even if it has a value.
   */
  onPress?: () => void;
  disabled?: boolean;
  /**
   * Switches the title to the error colour and is passed on to the icon; it does not change what a
   * press does.
   */
  danger?: boolean;
  /** Drawn under the row. */
  expandedContent?: ReactNode;
}

/**
 * Base sizes at a font scale of 1. At 1.25 the value may take 140 units and the chevron 20.
 */
const VALUE_MAX_WIDTH = 112;
const CHEVRON_SIZE = 16;
/**
 * Insets the line from the card's leading edge, so it does not run the full width under the icon.
 */
const DIVIDER_START = 62;
const DIVIDER_END = 14;

/**
 * A divider follows a row if another row comes after it or if it has expanded content, so even a
 * last row is set apart from its own content. Three rows with the second expanded give: row,
 * divider, row, divider, content, row.
 */
export function SettingsSection({ rows }: { rows: readonly SettingsSectionRow[] }) {
  // An empty list draws no card at all, rather than an empty frame.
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

/**
 * The trailing fallback uses ??, so both undefined and null bring back the default value and
 * chevron. Passing null is therefore no way to hide the chevron of a row that can be pressed.
 */
function SectionRow({ row }: { row: SettingsSectionRow }) {
  const brand = useBrandTokens();
  const text = useTextTokens();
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
      subtitle={
        row.subtitle ? (
          <Text
            numberOfLines={2}
            style={[SETTINGS_MENU_DESCRIPTION_TEXT_STYLE, { color: text.secondary }]}
          >
            {row.subtitle}
          </Text>
        ) : undefined
      }
      trailing={row.trailing ?? <DefaultTrailing value={row.value} isLink={!!row.onPress} />}
      onPress={row.onPress}
      disabled={row.disabled}
      style={styles.row}
    />
  );
}

function DefaultTrailing({ value, isLink }: { value?: string; isLink: boolean }) {
  const text = useTextTokens();
  const fontScale = useFontScale();
  // Returns nothing when there is neither a value nor a link. A value alone shows text, a link
  // alone shows the chevron, and both appear side by side with the value first.
  if (!value && !isLink) return null;
  return (
    <HStack className="items-center gap-[4px]">
      {value ? (
        <Text
          numberOfLines={1}
          style={[
            SETTINGS_MENU_DESCRIPTION_TEXT_STYLE,
            styles.value,
            { color: text.secondary, maxWidth: Math.round(VALUE_MAX_WIDTH * fontScale) },
          ]}
        >
          {value}
        </Text>
      ) : null}
      {isLink ? (
        <Icon
          as={ChevronRight}
          size={Math.round(CHEVRON_SIZE * fontScale)}
          color={text.muted}
          style={styles.chevron}
        />
      ) : null}
    </HStack>
  );
}

function Divider() {
  const text = useTextTokens();
  const fontScale = useFontScale();
  // The line is the primary text colour at low opacity, slightly stronger in dark mode, so it
  // adapts to the theme without a colour of its own.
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

const styles = StyleSheet.create({
  row: {
    minHeight: SETTINGS_MENU_ROW_MIN_HEIGHT,
    paddingHorizontal: SETTINGS_MENU_ROW_PADDING_HORIZONTAL,
    paddingVertical: SETTINGS_MENU_ROW_PADDING_VERTICAL,
  },
  value: { textAlign: 'right' },
  chevron: { opacity: 0.7 },
});
