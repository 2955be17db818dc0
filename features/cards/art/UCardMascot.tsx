/*
 * Draws a fox from one ink colour, and gets its shading from opacity alone: faint outlines, a
 * slightly stronger muzzle, nearly solid eyes and nose. It returns a bare group without an Svg
 * root, so it has to be placed inside one, in the units of that parent.
 */
import { Circle, Ellipse, G, Path } from 'react-native-svg';

/** A fox that looks over the card's edge; drawn on a field of 146 by 162. */
export function UCardMascot({ ink }: { ink: string }) {
  // The shapes mirror around x = 73, as the eyes at 52 and 94 show; after the shift the left eye
  // lands at 249, 122.
  return (
    <G transform="translate(197 42)">
      <G fill={ink} fillOpacity="0.1" stroke={ink} strokeOpacity="0.5" strokeWidth="1.4">
        <Path d="M30 62L22 12Q22 7 27 10L62 40Z" strokeLinejoin="round" />
        <Path d="M116 62L124 12Q124 7 119 10L84 40Z" strokeLinejoin="round" />
        <Path
          d="M73 36C100 36 120 54 122 78C123 98 98 124 73 128C48 124 23 98 24 78C26 54 46 36 73 36Z"
          strokeLinejoin="round"
        />
      </G>
      <Path
        d="M73 128C56 125 39 112 30 97C45 90 62 95 73 108C84 95 101 90 116 97C107 112 90 125 73 128Z"
        fill={ink}
        fillOpacity="0.16"
      />
      <Path
        d="M31 20L35 46M115 20L111 46M52 140Q73 150 94 140M44 150Q73 164 102 150"
        stroke={ink}
        strokeOpacity="0.35"
        strokeWidth="1.4"
        strokeLinecap="round"
        fill="none"
      />
      <Circle cx="52" cy="80" r="4.6" fill={ink} fillOpacity="0.8" />
      <Circle cx="94" cy="80" r="4.6" fill={ink} fillOpacity="0.8" />
      <Ellipse cx="73" cy="110" rx="6" ry="4.4" fill={ink} fillOpacity="0.85" />
    </G>
  );
}
