/*
 * Draws a ring of four quarter arcs that share one diagonal gradient and differ in opacity. The
 * drawing is laid out on a 52 by 52 grid and scaled to the wanted size.
 */
import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

/** Clockwise from the top, each fainter than the one before. */
const ARCS = [
  { path: 'M26 6.5A19.5 19.5 0 0 1 45.5 26', opacity: 1 },
  { path: 'M45.5 26A19.5 19.5 0 0 1 26 45.5', opacity: 0.65 },
  { path: 'M26 45.5A19.5 19.5 0 0 1 6.5 26', opacity: 0.32 },
  { path: 'M6.5 26A19.5 19.5 0 0 1 26 6.5', opacity: 0.13 },
];

export function ZanthorelLogo({ size }: { size: number }) {
  // Gives each logo its own gradient id, which the arcs refer to.
  const stroke = useId();
  // The arcs reach 19.5 + 3 = 22.5 from the centre at 26, so 3.5 units stay free at each edge.
  return (
    <Svg width={size} height={size} viewBox="0 0 52 52">
      <Defs>
        <LinearGradient id={stroke} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#9333ea" />
          <Stop offset="1" stopColor="#ec4899" />
        </LinearGradient>
      </Defs>
      {ARCS.map(({ path, opacity }) => (
        <Path
          key={path}
          d={path}
          opacity={opacity}
          stroke={`url(#${stroke})`}
          strokeWidth={6}
          strokeLinecap="round"
          fill="none"
        />
      ))}
    </Svg>
  );
}
