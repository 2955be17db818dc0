import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { PlexScansWeightMap } from '../text/fontFaces';

/** The sign of a chain or token on a disc, in colours by which people know it. */
export type Mark = { background: string; color: string } & (
  | { letters: string }
  /** Drawn on a square of 32. */
  | { path: string }
);

/** Of the disc: one letter may be larger than three. */
const LETTER_SIZES = [0.6, 0.46, 0.4];

/** Keeps light discs visible on a light page. */
export const DISC_EDGE = {
  borderWidth: StyleSheet.hairlineWidth,
  borderColor: 'rgba(127,127,127,0.35)',
} as const;

interface MarkDiscProps {
  mark: Mark;
  size: number;
}

export function MarkDisc({ mark, size }: MarkDiscProps) {
  return (
    <View
      aria-hidden
      style={[
        styles.disc,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: mark.background },
      ]}
    >
      {'path' in mark ? (
        <Svg width={size} height={size} viewBox="0 0 32 32">
          <Path d={mark.path} fill={mark.color} fillRule="evenodd" />
        </Svg>
      ) : (
        <Letters letters={mark.letters} color={mark.color} size={size} />
      )}
    </View>
  );
}

/** A picture, not a text: it keeps its size whatever the user's font settings. */
function Letters({ letters, color, size }: { letters: string; color: string; size: number }) {
  const fontSize = Math.round(size * (LETTER_SIZES[letters.length - 1] ?? 0.4));
  return (
    <Text allowFontScaling={false} style={[styles.letters, { color, fontSize }]}>
      {letters}
    </Text>
  );
}

const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    ...DISC_EDGE,
  },
  letters: { fontFamily: PlexScansWeightMap.bold, includeFontPadding: false, textAlign: 'center' },
});
