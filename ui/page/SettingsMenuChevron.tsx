/*
 * Draws a right chevron in the tertiary text colour, its 16 points multiplied by the font scale
 * and rounded: 21 at 1.3.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useFontScale } from '@/ui/text/fontContexts';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';

/** Ends the rows that open a page. */
export function SettingsMenuChevron() {
  const { textTertiary } = useBrandTokens();
  return <Icon as={ChevronRight} size={Math.round(16 * useFontScale())} color={textTertiary} />;
}
