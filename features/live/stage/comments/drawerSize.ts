/**
 * Holds the drawer's measures in points and the rules built on them: which form fits the room, how
 * high the panel and how wide the pill may get.
 */
const MIN_HEIGHT = 92;
export const DOCK_HEIGHT = 38;
const DOCK_WIDTH = 84;
const TOP_GAP = 20;
const LEAST_EXPANDED = 96;
const LEAST_SHOWN = 42;

export const INITIAL_DRAWER_HEIGHT = 112;
export const RESIZE_STEP = 36;

export type DrawerForm = 'hidden' | 'docked' | 'expanded';

/** An open drawer without room shows its pill. */
export function drawerForm(open: boolean, width: number, height: number): DrawerForm {
  if (width === 0 || height < LEAST_SHOWN) return 'hidden';
  return open && height >= LEAST_EXPANDED ? 'expanded' : 'docked';
}

/**
 * A worklet, because useDrawerMotion also calls it from animated styles and gestures on the UI
 * thread.
 */
export function drawerHeight(preferred: number, availableHeight: number): number {
  'worklet';
  // The minimum wins over the gap at the top: 100 points of room give 92, not 80.
  const most = Math.max(MIN_HEIGHT, availableHeight - TOP_GAP);
  return Math.min(most, Math.max(MIN_HEIGHT, preferred));
}

export function dockWidth(availableWidth: number, fontScale: number): number {
  return Math.min(Math.round(DOCK_WIDTH * fontScale), availableWidth);
}
