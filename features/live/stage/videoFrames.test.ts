/*
 * Pins the frames for up to eight pictures in an area of 390 by 620, and the limits in a narrow
 * one. The free height there is 616, after the inset of 4.
 */
import { videoFrames } from './videoFrames';

const framesOf = (count: number, portrait = false) =>
  videoFrames(count, 390, 620, portrait).map(({ left, top, width, height }) => [
    left,
    top,
    width,
    height,
  ]);

test.each([
  [1, false, [[0, 0, 390, 616]]],
  [
    2,
    true,
    [
      [0, 0, 390, 308],
      [0, 308, 390, 308],
    ],
  ],
  [
    2,
    false,
    [
      [0, 0, 195, 428],
      [195, 0, 195, 428],
    ],
  ],
  [
    3,
    false,
    [
      [0, 0, 390, 381],
      [0, 381, 195, 235],
      [195, 381, 195, 235],
    ],
  ],
  [
    5,
    false,
    [
      [0, 0, 230, 404],
      [230, 0, 160, 202],
      [230, 202, 160, 202],
      [0, 404, 195, 212],
      [195, 404, 195, 212],
    ],
  ],
])('%s pictures, one below the other: %s', (count, portrait, frames) => {
  // For three pictures, 62 % of 616 gives 381 for the first and leaves 235 for the row below.
  expect(framesOf(count, portrait)).toEqual(frames);
});

test.each([
  [4, 308, 616],
  [6, 205, 615],
  [7, 168, 672],
  [8, 168, 672],
])('%s pictures end in rows of two, %s high, and need %s', (count, rowHeight, contentHeight) => {
  // Takes top and height of the last frame. Seven and eight pictures hit the smallest row height
  // of 168, so they need 672 and scroll.
  const [, top = 0, , height = 0] = framesOf(count).at(-1) ?? [];
  expect([height, top + height]).toEqual([rowHeight, contentHeight]);
});

test('a narrow area caps a picture by its shape', () => {
  // (260 - 4) * 20 / 9 gives 568, plus the inset 572, which is less than the free 616.
  expect(videoFrames(1, 260, 620, false)[0]?.height).toBe(572);
  expect(videoFrames(0, 260, 620, false)).toEqual([]);
});
