/*
 * Maps a control's accent to a theme colour; what is neither error nor warning is safety or
 * undefined, and undefined passes through.
 */
import { useBrandTokens } from '@/ui/theme/themeContext';
import type { LiveControl } from './describeControl';

/** Undefined for the plain colour of text. */
export function useAccentColor(accent: LiveControl['accent']): string | undefined {
  const { errorAccent, warningText, safetyAccent } = useBrandTokens();
  if (accent === 'error') return errorAccent;
  return accent === 'warning' ? warningText : accent && safetyAccent;
}
