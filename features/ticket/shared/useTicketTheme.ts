/*
 * Maps the app's theme to the names the Ticket pages use. Page, surfaces, the error colour and the
 * text on gradients follow the brand in both modes. The rest comes from DARK_COLORS by night and
 * from followTheme by day, under the same names, so a page needn't ask for the mode to pick a
 * colour.
 */
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import type { BrandTokens, TextTokens } from '@/ui/theme/tokens';

/** The colours of the Ticket pages: the theme's own by day, mostly fixed ones by night. */
export function useTicketTheme() {
  const brand = useBrandTokens();
  // Needed by day only, but read in both modes: a hook can't be called on a condition.
  const text = useTextTokens();
  const dark = useThemeTokenMode() === 'dark';
  return {
    dark,
    page: brand.pageBg,
    surface: brand.actionSurface,
    card: brand.cancelSurface,
    headerSurface: brand.pageBg,
    softAction: rgbaFromHex(brand.accentHighlight, dark ? 0.22 : 0.12),
    negative: brand.errorAccent,
    onGradient: brand.onGradient,
    ...(dark ? DARK_COLORS : followTheme(brand, text)),
  };
}

const DARK_COLORS = {
  inset: '#26262B',
  raised: '#2C2C32',
  border: '#34343B',
  inputSurface: '#1A1A1E',
  inputBorder: '#3A3A42',
  placeholder: '#7C7A85',
  headerBorder: '#26262B',
  chip: '#34343B',
  primary: '#FFFFFF',
  secondary: '#B4B1BC',
  tertiary: '#92909A',
  subtle: 'rgba(255,255,255,0.6)',
  actionLabel: 'rgba(255,255,255,0.8)',
  actionIcon: '#FFFFFF',
  accent: '#A78BFA',
  positive: '#35D58A',
  action: '#7C5CFF',
  positiveSurface: 'rgba(53,213,138,0.1)',
};

/**
 * The return type ties the two sets together: a colour added to DARK_COLORS has to be given here
 * too, or this doesn't compile. Several names share one theme colour by day, such as tertiary,
 * subtle and actionLabel.
 */
function followTheme(brand: BrandTokens, text: TextTokens): typeof DARK_COLORS {
  return {
    inset: brand.cancelSurface,
    raised: brand.optionRecommendedSurface,
    border: brand.sheetBorder,
    inputSurface: brand.actionSurface,
    inputBorder: brand.sheetBorder,
    placeholder: text.muted,
    headerBorder: brand.sheetBorder,
    chip: brand.sheetBorder,
    primary: text.primary,
    secondary: text.secondary,
    tertiary: text.secondary,
    subtle: text.secondary,
    actionLabel: text.secondary,
    actionIcon: brand.actionIcon,
    accent: brand.accentHighlight,
    positive: brand.safetyAccent,
    action: brand.gradientFrom,
    positiveSurface: rgbaFromHex(brand.safetyAccent, 0.1),
  };
}
