/*
 * Draws a decorative picture from fixed measurements: a glow at the back, then the rings and the
 * core, and the tickets in front. Boxes are given as left, top, width and height on a field of 375
 * by 310, which the `viewBox` scales to the width that is asked for. They describe the shapes
 * before turning, and each shape then turns about its own centre. The order of drawing decides
 * what covers what, and most colours come from the theme.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Stop,
} from 'react-native-svg';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';

const WIDTH = 375;
const HEIGHT = 310;

/** Each runs around the core, turned like it. */
const RINGS = [
  { left: 83.62, top: -158.94, width: 455.173, height: 625.043, opacity: 0.1 },
  { left: 141.865, top: -78.963, width: 338.698, height: 465.1, opacity: 0.16 },
  { left: 199.669, top: 0.413, width: 223.082, height: 306.336, opacity: 0.24 },
];
/**
 * Shares its centre with the rings, near (311.2, 153.6): here 239.232 + 143.96 / 2 gives 311.212.
 * Whoever moves one of them has to move the others.
 */
const CORE = { left: 239.232, top: 54.737, width: 143.96, height: 197.686 };
const RING_TURN = 35.56;

/**
 * `turn` is in degrees. The sum of `turn` and `left` serves as the React key, so no two tickets
 * may have the same sum; the rings are keyed by their opacity in the same way.
 */
const TICKETS = [
  { left: 233.74, top: 107.19, width: 144.227, height: 86.536, turn: -15, opacity: 1 },
  { left: 141.36, top: 141.2, width: 85, height: 53, turn: 26.54, opacity: 1 },
  { left: 325.04, top: 52.05, width: 56.162, height: 34.821, turn: -15, opacity: 0.5 },
];
/** On a field of 100 by 60. */
const TICKET =
  'M7 0H93Q100 0 100 7V21A9 9 0 0 0 100 39V53Q100 60 93 60H7Q0 60 0 53V39A9 9 0 0 0 0 21V7Q0 0 7 0Z';
/**
 * Lies on the ticket's field of 100 by 60 and is scaled and turned along with it.
 */
const STAR = 'M38 14L42.6 24.6L54 25.5L45.3 33L48 44L38 38L28 44L30.7 33L22 25.5L33.4 24.6Z';

interface TicketYieldArtworkProps {
  width: number;
  top: number;
}

/** Tickets that circle in a glow, behind the header of the yield page. */
export function TicketYieldArtwork({ width, top }: TicketYieldArtworkProps) {
  const { dark, heroBackground, videoFrom, videoTo, headingAccent } = useTicketYieldTokens();
  const id = useId();
  // Keeps the ratio of the field, so a width of 750 gives a height of 310 × 750 / 375 = 620.
  const height = (HEIGHT * width) / WIDTH;
  const glow = dark ? '#3AE6A4' : '#71E8DC';
  // A ticket's transform works from right to left: the path is scaled to the size of its box,
  // moved to its place, and then turned about the middle of the box. The first ticket grows by
  // 144.227 / 100, about 1.44, in both directions. In another order the turn would also shift the
  // ticket.
  return (
    <View
      aria-hidden
      style={[styles.frame, { top, width, height, backgroundColor: heroBackground }]}
    >
      <Svg width={width} height={height} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Defs>
          <RadialGradient id={`${id}glow`}>
            <Stop offset="0" stopColor={glow} stopOpacity="0.45" />
            <Stop offset="1" stopColor={glow} stopOpacity="0" />
          </RadialGradient>
          <LinearGradient id={`${id}ticket`} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={videoTo} />
            <Stop offset="1" stopColor={videoFrom} />
          </LinearGradient>
        </Defs>
        <Circle cx={301.5} cy={154.5} r={152.5} fill={`url(#${id}glow)`} />
        {RINGS.map(({ opacity, ...box }) => (
          <Ellipse
            key={opacity}
            {...inside(box)}
            fill="none"
            stroke={headingAccent}
            strokeOpacity={opacity}
            strokeWidth={1.5}
          />
        ))}
        <Ellipse {...inside(CORE)} fill={headingAccent} fillOpacity={0.1} />
        {TICKETS.map(({ left, top: y, width: size, height: rise, turn, opacity }) => (
          <G
            key={turn + left}
            opacity={opacity}
            transform={`rotate(${turn} ${left + size / 2} ${y + rise / 2}) translate(${left} ${y}) scale(${size / 100} ${rise / 60})`}
          >
            <Path d={TICKET} fill={`url(#${id}ticket)`} />
            <Path d={STAR} fill="#FFFFFF" />
            <Path
              d="M72 8V52"
              stroke="#FFFFFF"
              strokeOpacity={0.7}
              strokeWidth={2}
              strokeDasharray="3 5"
            />
          </G>
        ))}
      </Svg>
    </View>
  );
}

/**
 * Makes an ellipse that fills the box and then turns it about its centre. The core gets an `rx` of
 * 71.98 and an `ry` of 98.843.
 */
function inside({ left, top, width, height }: typeof CORE) {
  const cx = left + width / 2;
  const cy = top + height / 2;
  const transform = `rotate(${RING_TURN} ${cx} ${cy})`;
  return { cx, cy, rx: width / 2, ry: height / 2, transform };
}

const styles = StyleSheet.create({
  frame: { position: 'absolute', left: 0, overflow: 'hidden', pointerEvents: 'none' },
});
