/*
 * Follows a row style with an override that holds its scalable measures times the font scale,
 * rounded.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Heights and inner distances grow with the text; widths and outer distances stay. */
const SCALED_KEYS = [
  'height',
  'minHeight',
  'maxHeight',
  'padding',
  'paddingHorizontal',
  'paddingVertical',
  'paddingTop',
  'paddingBottom',
  'paddingLeft',
  'paddingRight',
  'marginVertical',
  'marginTop',
  'marginBottom',
  'gap',
  'rowGap',
  'columnGap',
  'borderRadius',
  'borderTopLeftRadius',
  'borderTopRightRadius',
  'borderBottomLeftRadius',
  'borderBottomRightRadius',
] as const;

export function scaleRowStyle(
  style: StyleProp<ViewStyle>,
  fontScale: number,
): StyleProp<ViewStyle> {
  // Returns the input itself when there is nothing to scale, so its identity is kept.
  if (fontScale === 1 || !style) return style;
  const flat = StyleSheet.flatten(style);
  const scaled: Partial<Record<(typeof SCALED_KEYS)[number], number>> = {};
  for (const key of SCALED_KEYS) {
    const value = flat[key];
    // Percentages and other strings are skipped and keep their value from `style`.
    if (typeof value === 'number') scaled[key] = Math.round(value * fontScale);
  }
  // The override comes last, so it wins for the keys it holds.
  return [style, scaled];
}
