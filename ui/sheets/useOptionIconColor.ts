/*
 * Picks brand.onGradient in dark mode and brand.cancelText otherwise, following the theme.
 */
import { useBrandTokens, useThemeTokenMode } from '../theme/themeContext';

export function useOptionIconColor(): string {
  const brand = useBrandTokens();
  return useThemeTokenMode() === 'dark' ? brand.onGradient : brand.cancelText;
}
