/*
 * Draws the app's own tab icons as line art on a grid of 24 by 24 units. One shared frame sets
 * size, colour and line style, and the shapes inside inherit these from it. Shapes that are to be
 * solid must therefore name the colour themselves, because the frame turns filling off.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

interface TabGlyphProps {
  color?: string;
  size?: number;
  strokeWidth?: number;
}

/**
 * The line width is in grid units and grows with the icon: a strokeWidth of 2 at size 48 is drawn
 * 4 wide.
 */
function Drawing({ color, size, strokeWidth, children }: TabGlyphProps & { children: ReactNode }) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {children}
    </Svg>
  );
}

/** A wallet with its clasp. */
export function AssetTabGlyph(props: TabGlyphProps) {
  // The dot of the clasp has no stroke, which would otherwise add half a line width to its radius
  // of 1.
  return (
    <Drawing {...props}>
      <Rect x="2" y="5" width="20" height="14" rx="3.5" />
      <Path d="M22 9h-5.5a3 3 0 0 0 0 6H22" />
      <Circle cx="16.5" cy="12" r="1" fill={props.color} stroke="none" />
    </Drawing>
  );
}

/** A calendar page with a star in its open corner. */
export function ActivityTabGlyph(props: TabGlyphProps) {
  // The outline of the page is not closed: it runs from (10.1, 19.8) round to (18.1, 10.9), which
  // leaves the lower right free for the star.
  return (
    <Drawing {...props}>
      <Path d="M10.1 19.8H5.6a2.5 2.5 0 0 1-2.5-2.5v-9a2.5 2.5 0 0 1 2.5-2.5h10a2.5 2.5 0 0 1 2.5 2.5v2.6" />
      <Path d="M7.6 4v3.4M14.1 4v3.4M3.6 11.3h7.5" />
      <Path d="M16.2 11.8l1.2 2.84 3.08.27-2.33 2.02.7 3.01-2.65-1.59-2.65 1.59.7-3.01-2.33-2.02 3.08-.27z" />
    </Drawing>
  );
}

/** Two opposite arrows in a frame. */
export function TradeTabGlyph(props: TabGlyphProps) {
  // The second arrow is the first turned by half a circle about the centre (12, 12), so a change
  // to one needs the mirrored change in the other.
  return (
    <Drawing {...props}>
      <Rect x="4" y="4" width="16" height="16" rx="3.5" />
      <Path d="M8 9.5h8m-2.2-2.2L16 9.5l-2.2 2.2M16 14.5H8m2.2-2.2L8 14.5l2.2 2.2" />
    </Drawing>
  );
}

export function ProfileTabGlyph(props: TabGlyphProps) {
  return (
    <Drawing {...props}>
      <Circle cx="12" cy="7.83" r="3.33" />
      <Path d="M6.2 19.5v-1.2a4.1 4.1 0 0 1 4.1-4.1h3.4a4.1 4.1 0 0 1 4.1 4.1v1.2" />
    </Drawing>
  );
}

/** A screen that plays. */
export function MessageDockLiveGlyph(props: TabGlyphProps) {
  return (
    <Drawing {...props}>
      <Rect x="2.75" y="4.5" width="18.5" height="15" rx="4.2" />
      <Path d="M10.1 9.15L15.05 12l-4.95 2.85z" fill={props.color} stroke="none" />
    </Drawing>
  );
}
