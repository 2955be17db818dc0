/*
 * Draws a bordered box around its children, in colours that follow the theme.
 */
import type { ReactNode } from 'react';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';

/** A box on a sheet; `emphasized` sets what counts most apart. */
export function Panel({
  children,
  emphasized = false,
}: {
  children: ReactNode;
  /**
   * Swaps background and border together: the recommended-option surface with the primary border,
   * instead of the page's background with the sheet's border.
   */
  emphasized?: boolean;
}) {
  const brand = useBrandTokens();
  return (
    <Box
      className="gap-[12px] rounded-[16px] border p-[16px]"
      style={
        emphasized
          ? { backgroundColor: brand.optionRecommendedSurface, borderColor: brand.primaryBorder }
          : { backgroundColor: brand.pageBg, borderColor: brand.sheetBorder }
      }
    >
      {children}
    </Box>
  );
}
