/**
 * Works out the limits of a dialog from the window's size; the body's limit is a share of the
 * panel's.
 */
const DIALOG_CONTENT_MAX_WIDTH = 360;
const DIALOG_CONTENT_HORIZONTAL_MARGIN = 28;
const OVERLAY_PANEL_MAX_HEIGHT_RATIO = 0.8;

export function getDialogContentWidth(windowWidth: number): number {
  // A window 400 wide gives 344; from 416 on it stays at 360.
  return Math.min(windowWidth - 2 * DIALOG_CONTENT_HORIZONTAL_MARGIN, DIALOG_CONTENT_MAX_WIDTH);
}

/**
 * Below a height of 300 the minimum takes over: 250 gives 240, not 200.
 */
export function getOverlayPanelMaxHeight(windowHeight: number): number {
  return Math.max(240, Math.floor(windowHeight * OVERLAY_PANEL_MAX_HEIGHT_RATIO));
}

/** Leaves room for the title and the buttons of a dialog. */
export function getDialogBodyMaxHeight(windowHeight: number): number {
  return Math.max(120, Math.floor(getOverlayPanelMaxHeight(windowHeight) * 0.65));
}
