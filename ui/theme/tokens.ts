/*
 * Gives the shape of a theme's colours and derives from them the CSS variables that colour classes
 * read. The brand and text objects are passed through untouched beside the variables, so styles
 * and classes draw on the same values. The variables are computed once, so a changed colour needs
 * a new set.
 */
import { rgbTriplet } from './rgb';

export type ThemeMode = 'light' | 'dark';

/**
 * Every token is required, so a new one must be added to the light and the dark table alike.
 * Styles take these strings as they are; those that also become variables must be hex of three or
 * six digits.
 */
export interface BrandTokens {
  gradientFrom: string;
  gradientTo: string;
  onGradient: string;
  cancelSurface: string;
  cancelText: string;
  /**
   * May be translucent. A bare triplet has no room for alpha, so its variable is supplied
   * separately.
   */
  disabledSurface: string;
  disabledText: string;
  pageBg: string;
  navigationSurface: string;
  segmentSelectedSurface: string;
  primaryBorder: string;
  accentHighlight: string;
  welcomeRecommendedFrom: string;
  welcomeRecommendedTo: string;
  welcomeRecommendedBase: string;
  mutedDescription: string;
  textSecondary: string;
  textTertiary: string;
  overlayScrim: string;
  sheetBorder: string;
  optionRecommendedSurface: string;
  warningAccent: string;
  /** Warnings are read on light pages, too, where their yellow can't be. */
  warningText: string;
  errorAccent: string;
  safetyAccent: string;
  safetyCardSurface: string;
  safetyCardBorder: string;
  actionSurface: string;
  actionIcon: string;
  menuIcon: string;
}

export interface TextTokens {
  primary: string;
  secondary: string;
  muted: string;
  inverse: string;
}

/** What the colour classes read ("bg-brand-page-bg"): bare triplets, so that a class can add an alpha. */
export type ColorCssVars = Readonly<Record<`--color-${string}`, string>>;

export interface ThemeTokenSet {
  brand: BrandTokens;
  text: TextTokens;
  cssVars: ColorCssVars;
}

interface ThemeTokenSource {
  brand: BrandTokens;
  text: TextTokens;
  /**
   * Three decimals with spaces between, such as "17 17 17"; it is written into the variable
   * unparsed.
   */
  disabledSurfaceRgb: string;
  disabledTextRgb: string;
}

/**
 * Some tokens get no variable, among them errorAccent, safetyAccent and sheetBorder, and are read
 * from the brand object instead.
 */
export function createThemeTokenSet(source: ThemeTokenSource): ThemeTokenSet {
  const { brand, text } = source;
  // The page colour is written under two names, and accentHighlight goes by
  // "--color-brand-accent". A gradientFrom of #7C5CFF becomes "124 92 255".
  return {
    brand,
    text,
    cssVars: {
      '--color-background-0': rgbTriplet(brand.pageBg),
      '--color-brand-gradient-from': rgbTriplet(brand.gradientFrom),
      '--color-brand-gradient-to': rgbTriplet(brand.gradientTo),
      '--color-brand-on-gradient': rgbTriplet(brand.onGradient),
      '--color-brand-cancel-surface': rgbTriplet(brand.cancelSurface),
      '--color-brand-cancel-text': rgbTriplet(brand.cancelText),
      '--color-brand-disabled-surface': source.disabledSurfaceRgb,
      '--color-brand-disabled-text': source.disabledTextRgb,
      '--color-brand-page-bg': rgbTriplet(brand.pageBg),
      '--color-brand-primary-border': rgbTriplet(brand.primaryBorder),
      '--color-brand-accent': rgbTriplet(brand.accentHighlight),
      '--color-brand-muted-description': rgbTriplet(brand.mutedDescription),
      '--color-brand-safety-card-surface': rgbTriplet(brand.safetyCardSurface),
      '--color-brand-safety-card-border': rgbTriplet(brand.safetyCardBorder),
      '--color-brand-warning-accent': rgbTriplet(brand.warningAccent),
      '--color-brand-warning-text': rgbTriplet(brand.warningText),
      '--color-brand-action-surface': rgbTriplet(brand.actionSurface),
      '--color-brand-action-icon': rgbTriplet(brand.actionIcon),
      '--color-fg-primary': rgbTriplet(text.primary),
      '--color-fg-secondary': rgbTriplet(text.secondary),
      '--color-fg-muted': rgbTriplet(text.muted),
      '--color-fg-inverse': rgbTriplet(text.inverse),
    },
  };
}
