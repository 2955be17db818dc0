export interface ViewerArea {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const ASPECT = 1.16;
const FRAME_HEIGHT = 72;
const WIDEST = 296;
const WIDTH_SHARE = 0.82;
const NARROWEST = 140;
const LEAST_SHOWN = 120;
const FLOAT_MARGIN = 6;

/** The floating window in its area, which never grows beyond it. */
export function viewerSize(area: ViewerArea, preferredWidth: number) {
  const largest = Math.max(
    0,
    Math.min(
      WIDEST,
      Math.floor(area.width * WIDTH_SHARE),
      Math.floor((area.height - FRAME_HEIGHT) / ASPECT),
    ),
  );
  const smallest = Math.min(NARROWEST, largest);
  const width = Math.min(largest, Math.max(smallest, preferredWidth));
  const videoHeight = Math.round(width * ASPECT);
  const height = videoHeight + FRAME_HEIGHT;
  return {
    width,
    videoHeight,
    height,
    smallest,
    largest,
    isShown: largest >= LEAST_SHOWN,
    maxX: Math.max(0, area.width - width),
    maxY: Math.max(0, area.height - height),
  };
}

/** Undefined offsets are those of a window that nobody has dragged yet: in the upper right corner. */
export function viewerOffset(
  stored: { readonly x?: number; readonly y?: number },
  maxX: number,
  maxY: number,
) {
  'worklet';
  return {
    x: Math.min(maxX, Math.max(0, stored.x ?? maxX - FLOAT_MARGIN)),
    y: Math.min(maxY, Math.max(0, stored.y ?? FLOAT_MARGIN)),
  };
}
