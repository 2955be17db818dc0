import { colorScheme, cssInterop, rem, useColorScheme, vars } from 'nativewind';
import type { ViewStyle } from 'react-native';
import type { ThemeMode } from '../theme/tokens';

const BASE_FONT_SIZE = 14;

/** The only module that knows the styling engine. */
export { cssInterop };

/** Sets colour variables for a view and everything in it: `<Box style={themeVariables(cssVars)}>`. */
export function themeVariables(variables: Readonly<Record<`--${string}`, string>>): ViewStyle {
  return vars(variables);
}

/** Sizes and spacing of classes grow with the text: one rem is 14 points times the font scale. */
export function setClassFontScale(fontScale: number): void {
  rem.set(BASE_FONT_SIZE * fontScale);
}

export function setClassColorMode(mode: ThemeMode | 'system', resolvedMode: ThemeMode): void {
  colorScheme.set(mode);
  // In a browser, "dark:" classes look for a mark on the document, which "system" takes away.
  if (typeof document !== 'undefined') {
    document.documentElement.classList.toggle('dark', resolvedMode === 'dark');
  }
}

export function useClassColorMode(): ThemeMode {
  return useColorScheme().colorScheme ?? 'light';
}
