import type { ReactNode } from 'react';
import Svg, { Circle, G } from 'react-native-svg';

export interface OptionGlyphProps {
  width?: number;
  height?: number;
  color?: string;
}

/** A pictogram on a translucent disc, as the option cards of wallet set-up show it. */
export function OptionGlyph(props: OptionGlyphProps & { children: ReactNode }) {
  const { width = 36, height = 36, color = '#FFFFFF', children } = props;
  return (
    <Svg width={width} height={height} viewBox="0 0 36 36" fill="none" aria-hidden>
      <Circle cx="18" cy="18" r="18" fill={color} opacity={0.2} />
      <G stroke={color} strokeWidth="2" strokeLinecap="round" strokeLinejoin="round">
        {children}
      </G>
    </Svg>
  );
}
