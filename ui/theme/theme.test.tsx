/*
 * Checks the hex conversions and what the theme hooks return with and without a provider.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getThemeTokenSet } from './colorThemes';
import { rgbaFromHex, rgbTriplet } from './rgb';
import {
  ThemeTokenModeProvider,
  useBrandTokens,
  useThemeCssVars,
  useThemeTokenMode,
} from './themeContext';

test('colours turn into triplets and translucent colours', () => {
  // Short hex has each digit doubled: "#abc" is read as aabbcc, which is 170, 187, 204.
  expect(rgbTriplet('#abc')).toBe('170 187 204');
  expect(rgbaFromHex('#7C5CFF', 0.28)).toBe('rgba(124,92,255,0.28)');
  // The leading "#" may be missing, and capitals are read like small letters.
  expect(rgbaFromHex('FFF', 0.5)).toBe('rgba(255,255,255,0.5)');
});

test('a reader outside every provider sees the dark theme', () => {
  const { result } = renderHook(() => [useThemeTokenMode(), useBrandTokens()]);
  expect(result.current).toEqual(['dark', getThemeTokenSet('dark').brand]);
});

test('an override changes its own variables and leaves the rest as the theme has them', () => {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ThemeTokenModeProvider mode="light" overrides={{ brand: { pageBg: '#010203' } }}>
      {children}
    </ThemeTokenModeProvider>
  );
  const { result } = renderHook(useThemeCssVars, { wrapper });
  // The page colour feeds two variables, so one override changes both. Comparing with the whole
  // light set also proves that no other variable moved.
  expect(result.current).toEqual({
    ...getThemeTokenSet('light').cssVars,
    '--color-background-0': '1 2 3',
    '--color-brand-page-bg': '1 2 3',
  });
});
