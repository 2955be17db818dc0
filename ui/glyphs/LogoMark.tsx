/*
 * Draws a stroked mark over a rounded square that is filled with the theme's brand gradient. The
 * view box stays 56 by 56 whatever `size` is, so corner radius and stroke width scale along with
 * the logo.
 */
import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { useBrandTokens } from '../theme/themeContext';

/** The app's small logo. */
export function LogoMark({ size = 56 }: { size?: number }) {
  // Both gradient stops and the stroke come from the theme's tokens, so the stroke colour can suit
  // the gradient behind it.
  const brand = useBrandTokens();
  // The square finds its gradient by id. An id of its own for each logo keeps two on one page from
  // pointing at the same definition.
  const fill = useId();
  return (
    <Svg width={size} height={size} viewBox="0 0 56 56" role="img" accessibilityLabel="Zanthorel">
      <Defs>
        <LinearGradient id={fill} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={brand.gradientFrom} />
          <Stop offset="1" stopColor={brand.gradientTo} />
        </LinearGradient>
      </Defs>
      <Rect width="56" height="56" rx="14" fill={`url(#${fill})`} />
      <Path
        d="M17 18h22L17 38h22"
        stroke={brand.onGradient}
        strokeWidth="5"
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}
