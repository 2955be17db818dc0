import { Path } from 'react-native-svg';
import { OptionGlyph, type OptionGlyphProps } from './OptionGlyph';

/** Import by recovery phrase: a house with a diamond inside. */
export function Imp1(props: OptionGlyphProps) {
  return (
    <OptionGlyph {...props}>
      <Path d="M8 17.5 18 9l10 8.5M11 15.5V27h14V15.5M18 17l3 3.5-3 3.5-3-3.5z" />
    </OptionGlyph>
  );
}
