/*
 * Checks the computed text style in two tables, one for size and line height, one for face and
 * weight. Each row passes classes, a style and preferences to scaledTextStyle.
 */
import type { TextStyle } from 'react-native';
import { getFontSizeScale } from '@/config/preferences';
import { type FontPreferences, scaledTextStyle } from './scaledTextStyle';

const standard: FontPreferences = { scale: 1, offset: 0, weight: 'standard' };
const bold: FontPreferences = { ...standard, weight: 'bold' };
const step = (name: Parameters<typeof getFontSizeScale>[0], offset = 0): FontPreferences => ({
  scale: getFontSizeScale(name),
  offset,
  weight: 'standard',
});

// At scale 1, text-sm starts from 12.25 and 17.5 and is rounded to 12 and 18. A size of 3 with an
// offset of -5 comes to -2 and is held at 1. A colour class sets no size, so both values stay
// undefined.
test.each<[string, TextStyle, FontPreferences, number | undefined, number | undefined]>([
  ['text-sm', {}, standard, 12, 18],
  ['text-sm', {}, step('large'), 16, 23],
  ['text-sm', {}, step('medium'), 14, 20],
  ['', { fontSize: 16 }, step('extraSmall', -2), 10, undefined],
  ['text-[15px] leading-5', {}, step('small'), 13, 15],
  ['text-lg dark:text-sm', {}, standard, 12, 18],
  ['', { fontSize: 3 }, step('standard', -5), 1, undefined],
  ['text-fg-primary', {}, standard, undefined, undefined],
])('%j with %j is drawn at the preferred size', (className, style, preferences, size, height) => {
  const { fontSize, lineHeight } = scaledTextStyle({ className, style }, preferences);
  expect([fontSize, lineHeight]).toEqual([size, height]);
});

// The bold preference turns a missing weight into 500 and semibold into 700, while 800 ends at
// 700, the heaviest face. Mono at 300 is drawn in regular, because that family has no light face.
test.each<[string, TextStyle, FontPreferences, string, string]>([
  ['', {}, standard, 'IBMPlexSans-Regular', '400'],
  ['font-medium', {}, standard, 'IBMPlexSans-Medium', '500'],
  ['', {}, bold, 'IBMPlexSans-Medium', '500'],
  ['font-semibold', {}, bold, 'IBMPlexSans-Bold', '700'],
  ['', { fontWeight: '800' }, bold, 'IBMPlexSans-Bold', '700'],
  ['font-mono', { fontWeight: '300' }, standard, 'IBMPlexMono-Regular', '400'],
  ['', { fontFamily: 'IBMPlexMono-Medium' }, bold, 'IBMPlexMono-SemiBold', '600'],
])('%j with %j is drawn in its weight', (className, style, preferences, fontFamily, fontWeight) => {
  const drawn = scaledTextStyle({ className, style }, preferences);
  // The system's own glyphs follow the weight, not the name of the face.
  expect(drawn).toMatchObject({ fontFamily, fontWeight });
});
