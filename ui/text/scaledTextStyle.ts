/*
 * Computes size, line height, face and weight of a text from its classes, its style and the user's
 * preferences. For each value the style comes first, then the classes; a size or line height in
 * brackets beats a named step. A size or line height that nothing gives is left out, while a face
 * is always named.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { FontWeightPreference } from '@/config/preferences';
import { getFontFaceStyle, getFontFaceWeight, PlexMonoWeightMap } from './fontFaces';
import { getFontWeightForPreference, getFontWeightFromClassName } from './fontWeight';

/** Font size and line height of the size classes, in points at scale 1. */
const SIZE_STEPS: Readonly<Record<string, readonly [size: number, lineHeight: number]>> = {
  '2xs': [10, 14],
  xs: [10.5, 14],
  sm: [12.25, 17.5],
  base: [14, 21],
  lg: [15.75, 24.5],
  xl: [17.5, 24.5],
  '2xl': [21, 28],
  '3xl': [26.25, 31.5],
  '4xl': [31.5, 35],
  '5xl': [42, 42],
  '6xl': [52.5, 52.5],
};

/**
 * Only known steps match, so a colour class such as "text-fg-primary" is passed over.
 */
const SIZE_STEP = new RegExp(`(?:^|[\\s:])text-(${Object.keys(SIZE_STEPS).join('|')})(?!\\S)`, 'g');
/**
 * Used with exec, so it has no g flag: with one, it would remember its position and could miss a
 * match in the next text.
 */
const SIZE_VALUE = /(?:^|[\s:])text-\[(\d+(?:\.\d+)?)px\]/;
const LEADING_STEP = /(?:^|[\s:])leading-([3-9]|10)(?!\S)/g;
const LEADING_VALUE = /(?:^|[\s:])leading-\[(\d+(?:\.\d+)?)px\]/;
const MONO = /(?:^|[\s:])font-mono(?!\S)/;

export interface FontPreferences {
  scale: number;
  offset: number;
  weight: FontWeightPreference;
}

interface TextLook {
  className?: string;
  style?: StyleProp<TextStyle>;
  bold?: boolean;
}

/** What is laid over a text's own style so that it follows the user's font preferences. */
export function scaledTextStyle(look: TextLook, preferences: FontPreferences): TextStyle {
  const { className = '' } = look;
  const style = StyleSheet.flatten(look.style) ?? {};
  const step = SIZE_STEPS[lastMatch(className, SIZE_STEP) ?? ''];
  return {
    ...fontFaceOf(look, style, preferences.weight),
    ...scaled(
      'fontSize',
      style.fontSize ?? numberIn(className, SIZE_VALUE) ?? step?.[0],
      preferences,
    ),
    ...scaled('lineHeight', style.lineHeight ?? leadingOf(className) ?? step?.[1], preferences),
  };
}

function fontFaceOf(look: TextLook, style: TextStyle, preference: FontWeightPreference): TextStyle {
  const family =
    style.fontFamily ?? (MONO.test(look.className ?? '') ? PlexMonoWeightMap.regular : undefined);
  // The face's own name is the last source: "IBMPlexMono-Medium" gives 500, which the bold
  // preference lifts to 600.
  const weight =
    style.fontWeight ??
    getFontWeightFromClassName(look.className) ??
    (look.bold ? '700' : getFontFaceWeight(family));
  return getFontFaceStyle(family, getFontWeightForPreference(weight, preference)?.toString());
}

function scaled(
  property: 'fontSize' | 'lineHeight',
  base: number | undefined,
  { offset, scale }: FontPreferences,
): TextStyle | undefined {
  // The offset is added before scaling: 14 with offset -2 at scale 1.25 gives 15. The floor of 1
  // keeps a large negative offset from giving zero or less.
  return base === undefined
    ? undefined
    : { [property]: Math.max(1, Math.round((base + offset) * scale)) };
}

function leadingOf(className: string): number | undefined {
  const step = lastMatch(className, LEADING_STEP);
  // A leading step is 3.5 points, so "leading-5" starts from 17.5.
  return (
    numberIn(className, LEADING_VALUE) ?? (step === undefined ? undefined : Number(step) * 3.5)
  );
}

function numberIn(className: string, pattern: RegExp): number | undefined {
  const value = pattern.exec(className)?.[1];
  return value === undefined ? undefined : Number(value);
}

function lastMatch(className: string, pattern: RegExp): string | undefined {
  return [...className.matchAll(pattern)].at(-1)?.[1];
}
