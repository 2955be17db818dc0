/*
 * Draws a horizontal line styled from the brand tokens of the surrounding theme.
 */
import { flowHorizontalDividerStyle } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

export function Divider() {
  return <Box style={flowHorizontalDividerStyle(useBrandTokens())} />;
}
