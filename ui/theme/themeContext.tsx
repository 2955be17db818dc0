/*
 * Carries the current theme down the component tree. A provider resolves the theme id, takes that
 * theme's tokens for its mode and lays any overrides over them. The hooks each read one part from
 * the nearest provider, or the default theme in dark where there is none.
 */
import '@/ui/i18n/messages/theme';
import { createContext, type ReactNode, use } from 'react';
import {
  type ColorThemeId,
  DEFAULT_COLOR_THEME_ID,
  resolveColorThemeId,
} from '@/config/preferences';
import { type ColorThemeConfig, getColorThemeConfig } from './colorThemes';
import { DISABLED_RGB } from './purpleTheme';
import {
  type BrandTokens,
  type ColorCssVars,
  createThemeTokenSet,
  type TextTokens,
  type ThemeMode,
  type ThemeTokenSet,
} from './tokens';

interface ThemeContextValue {
  mode: ThemeMode;
  colorThemeId: ColorThemeId;
  colorTheme: ColorThemeConfig;
  tokens: ThemeTokenSet;
}

export const ThemeContext = createContext<ThemeContextValue>({
  mode: 'dark',
  colorThemeId: DEFAULT_COLOR_THEME_ID,
  colorTheme: getColorThemeConfig(DEFAULT_COLOR_THEME_ID),
  tokens: getColorThemeConfig(DEFAULT_COLOR_THEME_ID).dark,
});

/**
 * Leave a key out to keep the theme's colour: a key that is present but undefined would replace
 * it, and rgbTriplet fails on undefined.
 */
interface ThemeTokenOverrides {
  brand?: Partial<BrandTokens>;
  text?: Partial<TextTokens>;
}

interface ThemeTokenModeProviderProps {
  mode: ThemeMode;
  /**
   * Not inherited: when it is left out, resolveColorThemeId chooses, whatever an enclosing
   * provider has.
   */
  colorThemeId?: ColorThemeId;
  overrides?: ThemeTokenOverrides;
  children: ReactNode;
}

/**
 * Starts from the theme's own tokens, not from the enclosing provider's. A subtree with overrides
 * sets `themeVariables(useThemeCssVars())` on its outer view, so that its colour classes follow.
 */
export function ThemeTokenModeProvider(props: ThemeTokenModeProviderProps) {
  const { mode, overrides, children } = props;
  const colorThemeId = resolveColorThemeId(props.colorThemeId);
  const colorTheme = getColorThemeConfig(colorThemeId);
  // Without overrides the theme's shared set is passed on as it is, with no variables to compute
  // again.
  const tokens = overrides ? overrideTokens(colorTheme[mode], mode, overrides) : colorTheme[mode];
  return <ThemeContext value={{ mode, colorThemeId, colorTheme, tokens }}>{children}</ThemeContext>;
}

function overrideTokens(
  base: ThemeTokenSet,
  mode: ThemeMode,
  overrides: ThemeTokenOverrides,
): ThemeTokenSet {
  // A new set is built because the CSS variables are derived from the colours; copying the base's
  // variables would leave the classes with the old ones. The disabled variables come from the mode
  // alone, so overriding those two brand colours does not change them.
  return createThemeTokenSet({
    brand: { ...base.brand, ...overrides.brand },
    text: { ...base.text, ...overrides.text },
    disabledSurfaceRgb: DISABLED_RGB[mode],
    disabledTextRgb: DISABLED_RGB[mode],
  });
}

export function useBrandTokens(): BrandTokens {
  return use(ThemeContext).tokens.brand;
}

export function useTextTokens(): TextTokens {
  return use(ThemeContext).tokens.text;
}

export function useThemeTokenMode(): ThemeMode {
  return use(ThemeContext).mode;
}

export function useColorThemeId(): ColorThemeId {
  return use(ThemeContext).colorThemeId;
}

export function useColorThemeConfig(): ColorThemeConfig {
  return use(ThemeContext).colorTheme;
}

export function useThemeCssVars(): ColorCssVars {
  return use(ThemeContext).tokens.cssVars;
}
