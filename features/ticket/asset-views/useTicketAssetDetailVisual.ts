import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/** The surfaces that the asset pages share. */
export function useTicketAssetDetailVisual() {
  const { pageBg, actionSurface, sheetBorder, primaryBorder } = useBrandTokens();
  const isDark = useThemeTokenMode() === 'dark';
  return {
    page: pageBg,
    surface: actionSurface,
    border: isDark ? sheetBorder : rgbaFromHex(primaryBorder, 0.22),
    quietBorder: isDark ? sheetBorder : rgbaFromHex(primaryBorder, 0.14),
  };
}
