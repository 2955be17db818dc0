/*
 * Leads from a colour theme id and a mode to a set of tokens. The id is resolved before the
 * lookup, so callers may pass a value of unknown type.
 */
import {
  type ColorThemeId,
  DEFAULT_COLOR_THEME_ID,
  resolveColorThemeId,
} from '@/config/preferences';
import type { MessageKey } from '../i18n/messageKeys';
import { DARK_TOKENS, LIGHT_TOKENS } from './purpleTheme';
import type { ThemeMode, ThemeTokenSet } from './tokens';

export interface ColorThemeConfig {
  id: ColorThemeId;
  labelKey: MessageKey;
  descriptionKey: MessageKey;
  /** Preview colours for the theme picker. */
  swatches: readonly [string, string, string];
  light: ThemeTokenSet;
  dark: ThemeTokenSet;
}

/**
 * The record is typed over all theme ids, so a new id does not compile until it has an entry here.
 * Each id is repeated inside its entry and must equal the key.
 */
export const COLOR_THEME_CONFIGS: Readonly<Record<ColorThemeId, ColorThemeConfig>> = {
  purple: {
    id: 'purple',
    labelKey: 'themeColor.purple',
    descriptionKey: 'themeColor.purpleDesc',
    swatches: ['#7C5CFF', '#B24CFF', '#8B5CF6'],
    light: LIGHT_TOKENS,
    dark: DARK_TOKENS,
  },
};

export function getColorThemeConfig(id: unknown): ColorThemeConfig {
  return COLOR_THEME_CONFIGS[resolveColorThemeId(id)];
}

export function getThemeTokenSet(
  mode: ThemeMode,
  colorThemeId: unknown = DEFAULT_COLOR_THEME_ID,
): ThemeTokenSet {
  return getColorThemeConfig(colorThemeId)[mode];
}
