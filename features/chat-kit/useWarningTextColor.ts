import { darken } from '@/ui/theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/** The colour of warnings, such that it can be read as a text. */
export function useWarningTextColor(): string {
  const { warningAccent } = useBrandTokens();
  return useThemeTokenMode() === 'dark' ? warningAccent : darken(warningAccent);
}
