/*
 * Draws the default picture as vectors in the theme's colours, on a 44 by 44 grid that stretches
 * over whatever parent holds it.
 */
import { StyleSheet } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useBrandTokens } from '@/ui/theme/themeContext';

/** Head and shoulders, for everybody without a picture of their own. */
export function DefaultUserPicture() {
  const { cancelSurface, primaryBorder } = useBrandTokens();
  // The second rectangle tints the first with 14% of the border colour, so the background follows
  // the theme without a token of its own.
  return (
    <Svg viewBox="0 0 44 44" width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Rect width={44} height={44} fill={cancelSurface} />
      <Rect width={44} height={44} fill={primaryBorder} opacity={0.14} />
      <Circle cx={22} cy={17.5} r={7.5} fill={primaryBorder} opacity={0.6} />
      <Path d="M6 44c0-9.5 7-15 16-15s16 5.5 16 15z" fill={primaryBorder} opacity={0.6} />
    </Svg>
  );
}
