/*
 * Derives the track and thumb colours of a switch from the theme's tokens; only the thumb tests
 * for dark mode here.
 */
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/** Colours for the switches of the settings pages. */
export function useAppSwitchAppearance() {
  const brand = useBrandTokens();
  const text = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  return {
    trackColor: { false: brand.safetyCardBorder, true: brand.primaryBorder },
    thumbColor: isDark ? text.primary : brand.onGradient,
  };
}
