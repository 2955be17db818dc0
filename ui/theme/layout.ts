import { StyleSheet, type ViewStyle } from 'react-native';
import type { BrandTokens } from './tokens';

/** The smallest height or width of anything to press. */
export const MIN_TOUCH_TARGET_SIZE = 44;

export const CARD_RADIUS = 16;

/** The full-width line between the sections of a flow screen. */
export function flowHorizontalDividerStyle(brand: BrandTokens): ViewStyle {
  return { width: '100%', height: StyleSheet.hairlineWidth, backgroundColor: brand.sheetBorder };
}
