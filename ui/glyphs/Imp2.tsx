/*
 * Draws two stroked shapes and leaves the disc, the stroke style and the 36 by 36 view box to
 * OptionGlyph.
 */
import { Circle, Path } from 'react-native-svg';
import { OptionGlyph, type OptionGlyphProps } from './OptionGlyph';

/** Import by private key: a key. */
export function Imp2(props: OptionGlyphProps) {
  // The shaft starts at 17.7,18.3, about 5.2 units from the ring's centre, so it meets the ring of
  // radius 5 without crossing its hollow middle.
  return (
    <OptionGlyph {...props}>
      <Circle cx="14" cy="22" r="5" />
      <Path d="m17.7 18.3 8.3-8.3M22 14l3.5 3.5" />
    </OptionGlyph>
  );
}
