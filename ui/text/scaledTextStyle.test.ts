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

test.each<[string, TextStyle, FontPreferences, string]>([
  ['', {}, standard, 'IBMPlexSans-Regular'],
  ['font-medium', {}, standard, 'IBMPlexSans-Medium'],
  ['', {}, bold, 'IBMPlexSans-Medium'],
  ['font-semibold', {}, bold, 'IBMPlexSans-Bold'],
  ['', { fontWeight: '800' }, bold, 'IBMPlexSans-Bold'],
  ['font-mono', { fontWeight: '300' }, standard, 'IBMPlexMono-Regular'],
  ['', { fontFamily: 'IBMPlexMono-Medium' }, bold, 'IBMPlexMono-SemiBold'],
])('%j with %j is drawn in the face of its weight', (className, style, preferences, face) => {
  expect(scaledTextStyle({ className, style }, preferences)).toMatchObject({
    fontFamily: face,
    fontWeight: 'normal',
  });
});
