/*
 * Joins a row of SECURITY_LEVELS with the tokens of the current theme. The row's accent key is
 * resolved first, and the tints are then mixed from that colour, stronger in dark mode.
 */
import { rgbaFromHex } from '../theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '../theme/themeContext';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';
import { SECURITY_LEVELS } from './securityLevels';

export type SecurityLook = ReturnType<typeof useSecurityLook>;

/** The glyph, titles and colours of a risk level in the current colour mode. */
export function useSecurityLook(riskLevel: SecurityAnalysis['riskLevel'] = 'unknown') {
  const brand = useBrandTokens();
  const { primary } = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  const level = SECURITY_LEVELS[riskLevel];
  const accent = brand[level.accent];
  // Low and unknown keep the neutral card border, though their tile is still tinted.
  const isRisky = riskLevel === 'high' || riskLevel === 'medium';
  // The spread has to come first: the resolved colour then replaces the token key of the same
  // name.
  return {
    ...level,
    accent,
    danger: brand.errorAccent,
    tile: rgbaFromHex(accent, isDark ? 0.14 : 0.07),
    border: isRisky ? rgbaFromHex(accent, isDark ? 0.28 : 0.18) : brand.safetyCardBorder,
    surface: brand.safetyCardSurface,
    divider: rgbaFromHex(primary, isDark ? 0.11 : 0.07),
  };
}
