/*
 * Maps the app's brand and text tokens to the colours, border widths and shadow that the asset
 * home uses by role. The hook reads the tokens and the mode from the theme context and passes them
 * to a plain function, which holds the whole mapping. Components therefore name a role, such as
 * the list surface, and never pick a brand token themselves.
 */
import { StyleSheet } from 'react-native';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import type { BrandTokens, TextTokens, ThemeMode } from '@/ui/theme/tokens';

/** The colours of the asset home and of the panels inside it. */
export function useAssetHomeTheme() {
  // The three hooks run unconditionally and in a fixed order, as the arguments of one call.
  return createAssetHomeTheme(useBrandTokens(), useTextTokens(), useThemeTokenMode());
}

/**
 * Depends on its arguments alone, apart from the device's hairline width.
 */
function createAssetHomeTheme(brand: BrandTokens, text: TextTokens, mode: ThemeMode) {
  // Light mode turns the scrim on and makes the action border and shadow vanish through
  // transparent colours and zeros. The keys stay the same in both modes, so users of the theme
  // need no check of their own.
  const isLightMode = mode === 'light';
  const hairline = StyleSheet.hairlineWidth;
  return {
    // The balance card, which is dark in both modes.
    summaryText: brand.onGradient,
    summarySurface: brand.gradientFrom,
    summaryBorder: rgbaFromHex(brand.onGradient, 0.16),
    summaryBorderWidth: 1,
    summaryShowScrim: isLightMode,
    summaryGradientFrom: rgbaFromHex(text.primary, 0.32),
    summaryGradientTo: rgbaFromHex(text.primary, 0),
    summaryActionSurface: isLightMode ? 'transparent' : rgbaFromHex(brand.onGradient, 0.1),
    summaryActionBorder: isLightMode ? 'transparent' : rgbaFromHex(brand.onGradient, 0.2),
    summaryActionBorderWidth: isLightMode ? 0 : hairline,
    summaryBreakdownSurface: rgbaFromHex(brand.onGradient, 0.14),
    summaryShadow: {
      shadowColor: brand.gradientTo,
      shadowOpacity: isLightMode ? 0 : 0.14,
      shadowRadius: isLightMode ? 0 : 2,
      shadowOffset: { width: 0, height: isLightMode ? 0 : 2 },
      elevation: isLightMode ? 0 : 1,
    },

    primaryText: text.primary,
    secondaryText: text.secondary,
    mutedText: text.muted,
    accentText: brand.accentHighlight,
    accent: brand.primaryBorder,

    controlSurface: brand.actionSurface,
    controlBorder: brand.safetyCardBorder,
    controlBorderWidth: hairline,

    listSurface: brand.safetyCardSurface,
    listBorder: brand.safetyCardBorder,
    listBorderWidth: hairline,
    listSeparator: brand.safetyCardBorder,
    listSeparatorWidth: hairline,
  };
}
