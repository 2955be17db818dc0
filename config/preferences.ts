/** The values a user can choose between; stored preferences are read back through the functions here. */

export const APP_LANGUAGES = [
  { key: 'zh-Hans', display: '简体中文' },
  { key: 'zh-Hant', display: '繁體中文' },
  { key: 'en', display: 'English' },
  { key: 'vi', display: 'Tiếng Việt' },
  { key: 'th', display: 'ไทย' },
] as const;

export type AppLanguage = (typeof APP_LANGUAGES)[number]['key'];

export function isAppLanguage(value: unknown): value is AppLanguage {
  return APP_LANGUAGES.some((language) => language.key === value);
}

/** This edition speaks Chinese until told otherwise, whatever the device speaks. */
export function getSystemLanguage(): AppLanguage {
  return 'zh-Hans';
}

export type ColorMode = 'light' | 'dark' | 'system';

export const COLOR_THEME_IDS = ['purple'] as const;
export type ColorThemeId = (typeof COLOR_THEME_IDS)[number];
export const DEFAULT_COLOR_THEME_ID: ColorThemeId = 'purple';

export function resolveColorThemeId(id: unknown): ColorThemeId {
  return COLOR_THEME_IDS.find((known) => known === id) ?? DEFAULT_COLOR_THEME_ID;
}

export const FONT_SIZE_PREFERENCE_VALUES = [
  'extraSmall',
  'small',
  'standard',
  'medium',
  'large',
] as const;
export type FontSizePreference = (typeof FONT_SIZE_PREFERENCE_VALUES)[number];
export const DEFAULT_FONT_SIZE_PREFERENCE: FontSizePreference = 'standard';

export function normalizeFontSizePreference(value: unknown): FontSizePreference {
  return (
    FONT_SIZE_PREFERENCE_VALUES.find((known) => known === value) ?? DEFAULT_FONT_SIZE_PREFERENCE
  );
}

const FONT_SIZE_SCALES: Record<FontSizePreference, number> = {
  extraSmall: 10 / 14,
  small: 12 / 14,
  standard: 1,
  medium: 16 / 14,
  large: 18 / 14,
};

export function getFontSizeScale(preference: FontSizePreference): number {
  return FONT_SIZE_SCALES[preference];
}

export const FONT_WEIGHT_PREFERENCE_VALUES = ['standard', 'bold'] as const;
export type FontWeightPreference = (typeof FONT_WEIGHT_PREFERENCE_VALUES)[number];
export const DEFAULT_FONT_WEIGHT_PREFERENCE: FontWeightPreference = 'standard';

export function normalizeFontWeightPreference(value: unknown): FontWeightPreference {
  return (
    FONT_WEIGHT_PREFERENCE_VALUES.find((known) => known === value) ?? DEFAULT_FONT_WEIGHT_PREFERENCE
  );
}
