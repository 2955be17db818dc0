import { StyleSheet, Text, View } from 'react-native';
import { PlexScansWeightMap } from '../text/fontFaces';
import type { Mark } from './networkMarks';

/** Of the disc: one letter may be larger than three. */
const LETTER_SIZES = [0.56, 0.44, 0.34];

interface MarkDiscProps {
  mark: Mark;
  size: number;
}

/** A picture, not a text: it keeps its size whatever the user's font settings. */
export function MarkDisc({ mark, size }: MarkDiscProps) {
  const { letters, background, color } = mark;
  const fontSize = Math.round(size * (LETTER_SIZES[letters.length - 1] ?? 0.34));
  return (
    <View
      aria-hidden
      style={[
        styles.disc,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: background },
      ]}
    >
      <Text allowFontScaling={false} style={[styles.letters, { color, fontSize }]}>
        {letters}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    // Keeps light discs visible on a light page.
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(127,127,127,0.35)',
  },
  letters: { fontFamily: PlexScansWeightMap.bold, includeFontPadding: false, textAlign: 'center' },
});
