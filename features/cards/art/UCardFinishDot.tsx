/*
 * Draws a round swatch filled with the finish's colour and outlined in the theme's border colour.
 */
import { View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import type { UCardFinish } from '../records/cardValues';
import { UCARD_FINISH_MATERIALS } from './finishMaterials';

interface UCardFinishDotProps {
  finish: UCardFinish;
  /**
   * Sets both width and height; the finish selector passes 28 in place of the default 10.
   */
  size?: number;
}

export function UCardFinishDot({ finish, size = 10 }: UCardFinishDotProps) {
  const brand = useBrandTokens();
  return (
    <View
      className="rounded-full border-hairline"
      style={{
        width: size,
        height: size,
        backgroundColor: UCARD_FINISH_MATERIALS[finish].swatch,
        borderColor: brand.sheetBorder,
      }}
    />
  );
}
