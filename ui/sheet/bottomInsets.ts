import { initialWindowMetrics } from 'react-native-safe-area-context';

/** Every function here takes the bottom inset that the window reports now. */

/** The smallest gap between an action and the edge of the screen. */
export const BOTTOM_ACTION_INSET_FLOOR = 24;
const BOTTOM_ACTION_EXTRA = 20;
const SHEET_BOTTOM_ACTION_EXTRA = 32;

/** The inset at start still counts: some phones report none while the system bar hides. */
export function getSystemBottomInset(
  bottomInset: number,
  insetAtStart = initialWindowMetrics?.insets.bottom ?? 0,
): number {
  return Math.max(bottomInset, insetAtStart);
}

export function getResolvedBottomInset(bottomInset: number): number {
  return Math.max(getSystemBottomInset(bottomInset), BOTTOM_ACTION_INSET_FLOOR);
}

/** Under the action bar of a screen. */
export function getScreenBottomActionPaddingBottom(bottomInset: number): number {
  return getResolvedBottomInset(bottomInset) + BOTTOM_ACTION_EXTRA;
}

/** Under a sheet that has no footer. */
export function getSheetContentPaddingBottom(bottomInset: number): number {
  return getResolvedBottomInset(bottomInset);
}

/** Under the row of buttons that ends a sheet. */
export function getSheetFooterPaddingBottom(bottomInset: number): number {
  return getResolvedBottomInset(bottomInset) + SHEET_BOTTOM_ACTION_EXTRA;
}

/** Inside the scrolling list of a sheet. */
export function getSheetScrollPaddingBottom(bottomInset: number): number {
  return getSheetFooterPaddingBottom(bottomInset);
}
