/*
 * Draws two stroked shapes inside OptionGlyph, whose root sets no fill, so the circle stays an
 * open ring.
 */
import { Circle, Path } from 'react-native-svg';
import { OptionGlyph, type OptionGlyphProps } from './OptionGlyph';

/** Create: a plus in a ring. */
export function Imp3(props: OptionGlyphProps) {
  // Both strokes of the plus run from 13 to 23 and cross at 18,18, the centre of the ring and of
  // the view box.
  return (
    <OptionGlyph {...props}>
      <Circle cx="18" cy="18" r="10" />
      <Path d="M18 13v10M13 18h10" />
    </OptionGlyph>
  );
}
