/*
 * Turns window, insets and keyboard height into the heights and bottom padding of a sheet, with no
 * state of its own. `resolveSheetPanelStyle` takes a height that is already known, while
 * `resolveBottomSheetSize` works it out first. In both the order of the style array decides, since
 * a later entry overrides an earlier one.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { getSheetContentPaddingBottom } from './bottomInsets';

const SHEET_MAX_HEIGHT_RATIO = 0.85;
const SHEET_MIN_HEIGHT_BOUND = 240;
const HANDLE_HEIGHT = 20;
const PADDING_OVER_KEYBOARD = 8;

interface SheetWindow {
  height: number;
  topInset: number;
  bottomInset: number;
}

/** The tallest that a sheet may be. */
export function getSheetMaxHeight(windowHeight: number, topInset = 0): number {
  const bound = Math.floor(windowHeight * SHEET_MAX_HEIGHT_RATIO) - Math.max(0, topInset);
  return Math.max(SHEET_MIN_HEIGHT_BOUND, bound);
}

export function getSheetScrollMaxHeight(
  maxHeight: number,
  showHandle: boolean,
  floor = 160,
): number {
  // A handle takes 20, so 656 leaves 636. The floor beats a smaller rest: 170 with a handle gives
  // 160, not 150.
  return Math.max(floor, maxHeight - (showHandle ? HANDLE_HEIGHT : 0));
}

/** The caller's own padding and maximum height stand. */
export function resolveSheetPanelStyle(
  maxHeight: number,
  paddingBottom: number | null,
  contentStyle: StyleProp<ViewStyle>,
): StyleProp<ViewStyle> {
  return [bottomPadding(paddingBottom, contentStyle), { maxHeight }, contentStyle];
}

export interface BottomSheetSizing {
  heightRatio?: number;
  avoidKeyboard: boolean;
  respectBottomSafeArea: boolean;
  contentStyle: StyleProp<ViewStyle>;
  /** 0 while the keyboard is closed. */
  keyboardHeight: number;
}

export function resolveBottomSheetSize(window: SheetWindow, sizing: BottomSheetSizing) {
  const { heightRatio, avoidKeyboard, contentStyle } = sizing;
  const keyboardHeight = avoidKeyboard ? sizing.keyboardHeight : 0;
  // A ratio of 0 counts as no ratio.
  const bound = heightRatio
    ? getHeightForRatio(window, heightRatio)
    : getSheetMaxHeight(window.height, window.topInset);
  // Over a keyboard the sheet may fall below its usual minimum of 240: 400 - 24 - 300 leaves 76.
  const maxHeight = keyboardHeight
    ? Math.max(0, Math.min(bound, window.height - window.topInset - keyboardHeight))
    : bound;

  const ownMaxHeight = StyleSheet.flatten(contentStyle)?.maxHeight;
  // Only a number can be compared here; a percentage is left to the order of the styles below.
  const height = typeof ownMaxHeight === 'number' ? Math.min(maxHeight, ownMaxHeight) : maxHeight;
  const size: ViewStyle = heightRatio
    ? { maxHeight: height, minHeight: height }
    : { maxHeight: height };
  const padding = !sizing.respectBottomSafeArea
    ? null
    : keyboardHeight
      ? PADDING_OVER_KEYBOARD
      : getSheetContentPaddingBottom(window.bottomInset);
  // With `avoidKeyboard` the computed size comes last, so a larger maximum from the caller cannot
  // outgrow the space that is left. Otherwise the caller's own comes last and stands.
  return {
    maxHeight,
    panelStyle: [
      bottomPadding(padding, contentStyle),
      avoidKeyboard ? [contentStyle, size] : [size, contentStyle],
    ],
  };
}

function getHeightForRatio(window: SheetWindow, heightRatio: number): number {
  const ratio = Math.min(0.96, Math.max(0.5, heightRatio));
  const share = Math.floor(window.height * ratio);
  // At least 12 stays free at the top. In a window of 800 with an inset of 40, a ratio of 0.96
  // asks for 768 and gets 760.
  const free = window.height - Math.max(window.topInset, 12);
  return Math.max(SHEET_MIN_HEIGHT_BOUND, Math.min(share, free));
}

function bottomPadding(paddingBottom: number | null, contentStyle: StyleProp<ViewStyle>) {
  // The test is for a number, not for truth, so a caller's padding of 0 stands too.
  const isCallers = typeof StyleSheet.flatten(contentStyle)?.paddingBottom === 'number';
  return paddingBottom === null || isCallers ? null : { paddingBottom };
}
