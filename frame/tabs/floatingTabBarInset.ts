import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';

/** The row of tabs, without the system inset under it. */
export const FLOATING_TAB_BAR_HEIGHT = 56;
/** Between the end of scrolled content and the bar. */
const FLOATING_TAB_BAR_CONTENT_GAP = 16;

/** The bottom padding of whatever scrolls under the tab bar, for the inset that the window reports. */
export function getFloatingTabBarContentInset(bottomInset: number): number {
  return getFloatingTabBarOverlayHeight(bottomInset) + FLOATING_TAB_BAR_CONTENT_GAP;
}

/** How much of the screen the tab bar covers. */
export function getFloatingTabBarOverlayHeight(bottomInset: number): number {
  return FLOATING_TAB_BAR_HEIGHT + getSystemBottomInset(bottomInset);
}
