/*
 * Draws its shapes on a grid of 48 by 48 that scales to the asked size, strokes included, so at
 * size 24 the outline of 1.2 comes out 0.6 thick.
 */
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { redPacketTheme } from './redPacketTheme';

/** A closed envelope with its golden coin. */
export function RedPacketMark({ size }: { size: number }) {
  const { red, gold, onGold } = redPacketTheme;
  // Later shapes cover earlier ones, so the coin has to follow the flap's curve and the plus has
  // to follow the coin.
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 48 48">
      <Rect x={7} y={4} width={34} height={40} rx={6} fill={red} stroke={gold} strokeWidth={1.2} />
      <Path d="M7 13Q24 27 41 13" fill="none" stroke={gold} strokeWidth={1.6} />
      <Circle cx={24} cy={24} r={7} fill={gold} />
      <Path d="M24 20.5v7M20.5 24h7" stroke={onGold} strokeWidth={1.8} strokeLinecap="round" />
    </Svg>
  );
}
