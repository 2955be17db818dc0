/** In points, from the top left corner of the area for pictures. */
export interface VideoFrame {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** What a tile keeps free around its picture, both sides together. */
export const TILE_INSET = 4;
/** No picture is taller than this many times its width. */
const PORTRAIT_RATIO = 20 / 9;

/** One frame for each picture, in their order. They may be taller than the area, which then scrolls. */
export function videoFrames(
  count: number,
  width: number,
  height: number,
  portrait: boolean,
): readonly VideoFrame[] {
  if (count <= 0) return [];
  const free = Math.max(0, Math.floor(height) - TILE_INSET);
  const tallest = maxVideoFrameHeight(width);
  if (count === 1) return [frame(0, 0, width, Math.min(tallest, Math.max(104, free)))];
  if (count === 2 && portrait) {
    const half = Math.min(tallest, Math.max(110, Math.floor(free / 2)));
    return [frame(0, 0, width, half), frame(0, half, width, half)];
  }
  const half = Math.floor(width / 2);
  const halfTallest = maxVideoFrameHeight(half);
  const base = Math.min(halfTallest, Math.max(94, Math.min(168, half)));
  const rowOf = (top: number, rowHeight: number) => [
    frame(0, top, half, rowHeight),
    frame(half, top, width - half, rowHeight),
  ];
  if (count === 3) {
    const first = Math.min(
      tallest,
      Math.max(base, Math.floor(Math.min(width * 1.24, free * 0.62))),
    );
    const second = Math.min(
      halfTallest,
      Math.max(base, Math.floor(Math.min(half * 1.5, free - first))),
    );
    return [frame(0, 0, width, first), ...rowOf(first, second)];
  }
  const lead = count % 2 === 1 ? leadBlock(count, width, free, base) : [];
  const leadHeight = lead[0]?.height ?? 0;
  const rows = (count - lead.length) / 2;
  const rowHeight = Math.min(halfTallest, Math.max(base, Math.floor((free - leadHeight) / rows)));
  const tops = Array.from({ length: rows }, (_, row) => leadHeight + row * rowHeight);
  return [...lead, ...tops.flatMap((top) => rowOf(top, rowHeight))];
}

/** Odd numbers begin with a large picture beside two small ones. */
function leadBlock(count: number, width: number, free: number, base: number): VideoFrame[] {
  const rows = (count - 3) / 2;
  const leadWidth = Math.round(width * 0.59);
  const sideWidth = width - leadWidth;
  const spare = Math.max(0, free - 2 * base - rows * base);
  const height = Math.min(
    maxVideoFrameHeight(leadWidth),
    2 * maxVideoFrameHeight(sideWidth),
    Math.floor(2 * base + (spare * 1.6) / (rows + 1.6)),
  );
  const upper = Math.floor(height / 2);
  return [
    frame(0, 0, leadWidth, height),
    frame(leadWidth, 0, sideWidth, upper),
    frame(leadWidth, upper, sideWidth, height - upper),
  ];
}

function maxVideoFrameHeight(width: number): number {
  return Math.floor(Math.max(0, width - TILE_INSET) * PORTRAIT_RATIO) + TILE_INSET;
}

const frame = (left: number, top: number, width: number, height: number): VideoFrame => ({
  left,
  top,
  width,
  height,
});
