/*
 * Supplies the colours of the card pages, one set for each theme mode. Each set pairs some brand
 * tokens with a complete set of text tokens, and the record's type makes a mode without a set fail
 * to compile.
 */
import type { BrandTokens, TextTokens, ThemeMode } from '@/ui/theme/tokens';

interface UCardPalette {
  /**
   * Partial, so a token can be left out here; a text token can't.
   */
  brand: Partial<BrandTokens>;
  text: TextTokens;
}

/**
 * Two greys stand in both halves of a mode and have to change together: textSecondary equals
 * text.secondary, and textTertiary equals text.muted, as '#a6a5ad' and '#8e8b96' in the dark set.
 */
export const UCARD_PALETTE: Readonly<Record<ThemeMode, UCardPalette>> = {
  dark: {
    brand: {
      pageBg: '#0c0c10',
      navigationSurface: '#0c0c10',
      actionSurface: '#17171c',
      cancelSurface: '#17171c',
      cancelText: '#d6b989',
      sheetBorder: '#343138',
      primaryBorder: '#d6b989',
      accentHighlight: '#d6b989',
      gradientFrom: '#eee1c9',
      gradientTo: '#c9ad7f',
      onGradient: '#262016',
      segmentSelectedSurface: '#302b24',
      optionRecommendedSurface: '#302b24',
      textSecondary: '#a6a5ad',
      textTertiary: '#8e8b96',
      mutedDescription: '#a6a5ad',
      actionIcon: '#d6b989',
      menuIcon: '#d6b989',
    },
    text: { primary: '#f5f1e9', secondary: '#a6a5ad', muted: '#8e8b96', inverse: '#262016' },
  },
  light: {
    brand: {
      pageBg: '#f5f4f1',
      navigationSurface: '#f5f4f1',
      actionSurface: '#ffffff',
      cancelSurface: '#ede9e2',
      cancelText: '#806135',
      sheetBorder: '#e1ddd5',
      primaryBorder: '#a6844c',
      accentHighlight: '#806135',
      gradientFrom: '#ead8b4',
      gradientTo: '#c9ab74',
      onGradient: '#292115',
      segmentSelectedSurface: '#ffffff',
      optionRecommendedSurface: '#faf5e9',
      textSecondary: '#68645e',
      textTertiary: '#746f67',
      mutedDescription: '#68645e',
      actionIcon: '#806135',
      menuIcon: '#806135',
    },
    text: { primary: '#25231f', secondary: '#68645e', muted: '#746f67', inverse: '#ffffff' },
  },
};
