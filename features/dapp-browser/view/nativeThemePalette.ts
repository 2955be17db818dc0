/*
 * Maps theme tokens to the names under which pages get the colours. A token can be renamed freely
 * as long as its key here stays, because pages look colours up by key.
 */
import type { BrandTokens, TextTokens } from '@/ui/theme/tokens';

/** The colours that pages get to fit in with the app. */
export function buildNativeThemePalette(
  brand: BrandTokens,
  text: TextTokens,
): Record<string, string> {
  // Some keys differ from their tokens: `accent` is the primary border and `surface` the cancel
  // surface.
  return {
    accent: brand.primaryBorder,
    accentHighlight: brand.accentHighlight,
    accentText: text.inverse,
    actionSurface: brand.actionSurface,
    border: brand.sheetBorder,
    error: brand.errorAccent,
    gradientFrom: brand.gradientFrom,
    gradientTo: brand.gradientTo,
    onGradient: brand.onGradient,
    overlay: brand.overlayScrim,
    pageBg: brand.pageBg,
    safety: brand.safetyAccent,
    surface: brand.cancelSurface,
    textMuted: text.muted,
    textPrimary: text.primary,
    textSecondary: text.secondary,
  };
}
