export interface VideoArea {
  readonly width: number;
  readonly height: number;
  /** Kept clear at the top and at the bottom. */
  readonly top: number;
  readonly bottom: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Of a thumbnail. */
export const SMALL_WIDTH = 112;
export const SMALL_HEIGHT = 168;

const SIDE_GAP = 16;
const TOP_GAP = 12;
const LARGEST_SCALE = 3;
/** So far a finger may tremble without moving anything, both ways together. */
const DRAG_THRESHOLD = 6;

/** The thumbnail never leaves its area. */
export function boundedThumbnail(area: VideoArea, { x, y }: Point): Point {
  'worklet';
  const lowest = Math.max(area.top, area.height - area.bottom - SMALL_HEIGHT);
  return {
    x: Math.min(Math.max(0, x), Math.max(0, area.width - SMALL_WIDTH)),
    y: Math.min(Math.max(area.top, y), lowest),
  };
}

/** At the right, below the top, until somebody has moved it: 0 counts as not placed. */
export function placedThumbnail(area: VideoArea, { x, y }: Point): Point {
  'worklet';
  return boundedThumbnail(area, {
    x: x || area.width - SMALL_WIDTH - SIDE_GAP,
    y: y || area.top + TOP_GAP,
  });
}

export function boundedScale(scale: number): number {
  'worklet';
  return Math.min(LARGEST_SCALE, Math.max(1, scale));
}

/** An enlarged picture always covers its frame. */
export function boundedPan(area: VideoArea, scale: number, { x, y }: Point): Point {
  'worklet';
  const widest = (area.width * (scale - 1)) / 2;
  const highest = (area.height * (scale - 1)) / 2;
  return {
    x: Math.min(widest, Math.max(-widest, x)),
    y: Math.min(highest, Math.max(-highest, y)),
  };
}

export function isDrag(from: Point, to: Point): boolean {
  'worklet';
  return Math.abs(to.x - from.x) + Math.abs(to.y - from.y) > DRAG_THRESHOLD;
}
