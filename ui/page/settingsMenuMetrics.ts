/*
 * Gathers the base sizes and text styles of the settings rows, so that the section rows and the
 * typography hook start from the same numbers.
 */
import type { TextStyle } from 'react-native';

/** In points at the standard text size. */
export const SETTINGS_MENU_ROW_MIN_HEIGHT = 64;
export const SETTINGS_MENU_ROW_PADDING_HORIZONTAL = 14;
export const SETTINGS_MENU_ROW_PADDING_VERTICAL = 11;
/**
 * Twice the glyph's size, which leaves 9 points free on each side of it.
 */
export const SETTINGS_MENU_ICON_BOX_SIZE = 36;
export const SETTINGS_MENU_ICON_SIZE = 18;
export const SETTINGS_MENU_ICON_RADIUS = 10;

/** The same at every text size. */
export const SETTINGS_MENU_CARD_RADIUS = 16;
export const SETTINGS_MENU_SECTION_GAP = 12;

/** `Text` scales these itself. */
export const SETTINGS_MENU_TITLE_TEXT_STYLE = {
  fontSize: 14,
  lineHeight: 21,
  fontWeight: '400',
} as const satisfies TextStyle;
export const SETTINGS_MENU_NAME_TEXT_STYLE = {
  fontSize: 16,
  lineHeight: 22,
  fontWeight: '500',
} as const satisfies TextStyle;
export const SETTINGS_MENU_DESCRIPTION_TEXT_STYLE = {
  fontSize: 12,
  lineHeight: 18,
  fontWeight: '400',
} as const satisfies TextStyle;
