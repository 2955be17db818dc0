/*
 * Draws the folder behind the calendar from one path, painted twice: first with the plain surface,
 * then with a glow that fades out from the top and an edge that fades towards the right. The theme
 * picks the colours, and touches pass through.
 */
import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Defs, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';

/**
 * The light theme has a `glowOpacity` of 0, so its glow is drawn but can't be seen.
 */
const COLORS = {
  dark: { surface: '#18191D', glow: '#18EFAA', glowOpacity: 0.3, edge: '#3AE6A4' },
  light: { surface: '#FFFFFF', glow: '#69DDEA', glowOpacity: 0, edge: '#63F1D7' },
};

/** A folder whose tab holds the month; beside the tab there is room for another one. */
const FOLDER =
  'M1 21Q1 1 21 1H136Q152 1 157 16L162 30Q167 44 183 44H322Q342 44 342 64V409Q342 429 322 429H21Q1 429 1 409Z';

/** The calendar's panel, stretched over its parent. */
export function CalendarSurface({ dark }: { dark: boolean }) {
  const colors = COLORS[dark ? 'dark' : 'light'];
  // Goes in front of the gradient names, so that several drawings on one page don't take each
  // other's paint.
  const id = useId();
  // The field of 343 by 430 is stretched to the parent without keeping its ratio, so the panel
  // fits any number of weeks but its corners may turn slightly oval.
  return (
    <Svg
      aria-hidden
      width="100%"
      height="100%"
      viewBox="0 0 343 430"
      preserveAspectRatio="none"
      style={[StyleSheet.absoluteFill, styles.untouchable]}
    >
      <Defs>
        <RadialGradient id={`${id}glow`} cx="0.2" cy="0" r="0.5">
          <Stop offset="0" stopColor={colors.glow} stopOpacity={colors.glowOpacity} />
          <Stop offset="1" stopColor={colors.glow} stopOpacity="0" />
        </RadialGradient>
        <LinearGradient id={`${id}edge`} x1="0" y1="0" x2="0.8" y2="0.5">
          <Stop offset="0" stopColor={colors.edge} stopOpacity="0.8" />
          <Stop offset="1" stopColor={colors.edge} stopOpacity="0" />
        </LinearGradient>
      </Defs>
      <Path d={FOLDER} fill={colors.surface} />
      <Path d={FOLDER} fill={`url(#${id}glow)`} stroke={`url(#${id}edge)`} />
    </Svg>
  );
}

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
