/*
 * Holds the purple theme's colours for light and dark and builds a token set from each. Brand
 * colours, text colours and the mode's disabled triplet go into createThemeTokenSet, which derives
 * the CSS variables. Both sets are built once, when the module loads, and are shared, so changing
 * one in place would reach its other readers.
 */
import { type BrandTokens, createThemeTokenSet, type TextTokens } from './tokens';

/**
 * A colour that createThemeTokenSet turns into a triplet must be hex, as an rgba() string would
 * give NaN there. The warning text is the warning accent at 55 percent of each channel: 255, 199,
 * 43 become 140, 109, 24, which is #8C6D18.
 */
export const LIGHT_BRAND_TOKENS: BrandTokens = {
  gradientFrom: '#7C5CFF',
  gradientTo: '#B24CFF',
  onGradient: '#FFFFFF',
  cancelSurface: '#F6F6F6',
  cancelText: '#6D28D9',
  disabledSurface: 'rgba(17,17,17,0.12)',
  disabledText: 'rgba(17,17,17,0.38)',
  pageBg: '#F4F5F7',
  navigationSurface: '#FFFFFF',
  segmentSelectedSurface: '#FFFFFF',
  primaryBorder: '#8B5CF6',
  accentHighlight: '#7C3AED',
  welcomeRecommendedFrom: 'rgba(150,83,251,0.16)',
  welcomeRecommendedTo: 'rgba(61,10,138,0.08)',
  welcomeRecommendedBase: '#F6F6F6',
  mutedDescription: '#6F6A7C',
  textSecondary: 'rgba(15,23,42,0.64)',
  textTertiary: 'rgba(15,23,42,0.44)',
  overlayScrim: 'rgba(0,0,0,0.6)',
  sheetBorder: '#D6D6D6',
  optionRecommendedSurface: '#F8F8F8',
  warningAccent: '#FFC72B',
  warningText: '#8C6D18',
  errorAccent: '#DE3B40',
  safetyAccent: '#059669',
  safetyCardSurface: '#FFFFFF',
  safetyCardBorder: '#E8E6F0',
  actionSurface: '#FFFFFF',
  actionIcon: '#1F2937',
  menuIcon: '#6F6A7C',
};

/**
 * The gradient, primaryBorder, warningAccent and errorAccent are the same as in light. The warning
 * text needs no darkening here and equals its accent.
 */
export const DARK_BRAND_TOKENS: BrandTokens = {
  gradientFrom: '#7C5CFF',
  gradientTo: '#B24CFF',
  onGradient: '#FFFFFF',
  cancelSurface: '#1C1C1F',
  cancelText: '#A78BFA',
  disabledSurface: 'rgba(255,255,255,0.2)',
  disabledText: 'rgba(255,255,255,0.5)',
  pageBg: '#111111',
  navigationSurface: '#09090B',
  segmentSelectedSurface: '#35353B',
  primaryBorder: '#8B5CF6',
  accentHighlight: '#A78BFA',
  welcomeRecommendedFrom: 'rgba(124,92,255,0.28)',
  welcomeRecommendedTo: 'rgba(88,28,135,0.16)',
  welcomeRecommendedBase: '#111111',
  mutedDescription: '#A7A4AE',
  textSecondary: 'rgba(245,244,247,0.64)',
  textTertiary: 'rgba(245,244,247,0.42)',
  overlayScrim: 'rgba(0,0,0,0.68)',
  sheetBorder: '#303034',
  optionRecommendedSurface: '#18181B',
  warningAccent: '#FFC72B',
  warningText: '#FFC72B',
  errorAccent: '#DE3B40',
  safetyAccent: '#4ADE80',
  safetyCardSurface: '#1C1C1F',
  safetyCardBorder: '#303034',
  actionSurface: '#232326',
  actionIcon: '#E7E6EA',
  menuIcon: '#E7E6EA',
};

/**
 * The secondary colour equals the brand's mutedDescription, in dark as well.
 */
export const LIGHT_TEXT_TOKENS: TextTokens = {
  primary: '#191423',
  secondary: '#6F6A7C',
  muted: '#A39CB3',
  inverse: '#FFFFFF',
};

export const DARK_TEXT_TOKENS: TextTokens = {
  primary: '#F5F4F7',
  secondary: '#A7A4AE',
  muted: '#92909A',
  inverse: '#111014',
};

/** The disabled tokens are translucent, so their classes start from a plain colour instead. */
export const DISABLED_RGB = { light: '17 17 17', dark: '255 255 255' } as const;

/**
 * One triplet serves surface and text, because the two disabled colours differ only in alpha: 0.12
 * and 0.38 here, 0.2 and 0.5 in dark.
 */
export const LIGHT_TOKENS = createThemeTokenSet({
  brand: LIGHT_BRAND_TOKENS,
  text: LIGHT_TEXT_TOKENS,
  disabledSurfaceRgb: DISABLED_RGB.light,
  disabledTextRgb: DISABLED_RGB.light,
});

export const DARK_TOKENS = createThemeTokenSet({
  brand: DARK_BRAND_TOKENS,
  text: DARK_TEXT_TOKENS,
  disabledSurfaceRgb: DISABLED_RGB.dark,
  disabledTextRgb: DISABLED_RGB.dark,
});
