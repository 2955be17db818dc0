import { DarkTheme, DefaultTheme } from 'expo-router';
import type { ColorThemeId } from '@/config/preferences';
import { getThemeTokenSet } from '@/ui/theme/colorThemes';
import type { ThemeMode } from '@/ui/theme/tokens';

/** The navigators' own theme on the app's page colour. */
export function getNavigationTheme(mode: ThemeMode, colorThemeId: ColorThemeId) {
  const theme = mode === 'dark' ? DarkTheme : DefaultTheme;
  const { pageBg } = getThemeTokenSet(mode, colorThemeId).brand;
  return { ...theme, colors: { ...theme.colors, background: pageBg } };
}
