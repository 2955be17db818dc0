/*
 * Draws SVG text in one of four fixed faces, each pairing a font family with a weight.
 */
import { Text, type TextProps } from 'react-native-svg';
import { PlexMonoWeightMap, PlexScansWeightMap } from '@/ui/text/fontFaces';

const FACES = {
  plain: { fontFamily: PlexScansWeightMap.regular, fontWeight: 400 },
  strong: { fontFamily: PlexScansWeightMap.semibold, fontWeight: 600 },
  heavy: { fontFamily: PlexScansWeightMap.bold, fontWeight: 800 },
  digits: { fontFamily: PlexMonoWeightMap.regular, fontWeight: 400 },
} as const;

interface CardTextProps extends TextProps {
  face?: keyof typeof FACES;
}

/** A text printed on a card. */
export function CardText({ face = 'plain', ...props }: CardTextProps) {
  // The caller's props come last, so a fontFamily or fontWeight given there overrides the face.
  return <Text {...FACES[face]} {...props} />;
}
