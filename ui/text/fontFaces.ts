import type { TextStyle } from 'react-native';

/** The names under which the app loads its fonts. */
export const PlexScansWeightMap = {
  light: 'IBMPlexSans-Light',
  regular: 'IBMPlexSans-Regular',
  medium: 'IBMPlexSans-Medium',
  semibold: 'IBMPlexSans-SemiBold',
  bold: 'IBMPlexSans-Bold',
} as const;

export const PlexMonoWeightMap = {
  regular: 'IBMPlexMono-Regular',
  medium: 'IBMPlexMono-Medium',
  semibold: 'IBMPlexMono-SemiBold',
  bold: 'IBMPlexMono-Bold',
} as const;

const FACE_WEIGHTS: Readonly<Record<string, '300' | '400' | '500' | '600' | '700'>> = {
  Light: '300',
  Regular: '400',
  Medium: '500',
  SemiBold: '600',
  Bold: '700',
};

/** The weight that a loaded face is drawn in: "700" for "IBMPlexSans-Bold". */
export function getFontFaceWeight(family: string | undefined) {
  return FACE_WEIGHTS[family?.split('-')[1] ?? ''];
}

/**
 * Each weight is a font file of its own, so a text names the file of its weight. The weight itself
 * stands beside the name for what no file has: the system draws Chinese and Thai in it.
 */
export function getFontFaceStyle(family: string | undefined, weight = '400'): TextStyle {
  if (family && !getFontFaceWeight(family)) return { fontFamily: family };
  const faces = family?.startsWith('IBMPlexMono') ? PlexMonoWeightMap : PlexScansWeightMap;
  const face = pickFace(faces, weight);
  return { fontFamily: face, fontWeight: getFontFaceWeight(face) };
}

function pickFace(faces: typeof PlexScansWeightMap | typeof PlexMonoWeightMap, weight: string) {
  const value = weight === 'bold' ? 700 : Number(weight) || 400;
  if (value >= 700) return faces.bold;
  if (value >= 600) return faces.semibold;
  if (value >= 500) return faces.medium;
  return value < 400 && 'light' in faces ? faces.light : faces.regular;
}
