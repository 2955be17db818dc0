/*
 * Checks the bounds of thumbnails, zoom and pan as plain functions, without gestures or rendering.
 */
import { boundedPan, boundedScale, boundedThumbnail, placedThumbnail } from './videoMotion';

const area = { width: 400, height: 800, top: 50, bottom: 100 };

// Unplaced gives 400 - 112 - 16 = 272 and 50 + 12 = 62; the far corner is pulled back to 400 - 112
// = 288 and 800 - 100 - 168 = 532.
test.each([
  ['not placed yet', { x: 0, y: 0 }, { x: 272, y: 62 }],
  ['placed before', { x: 30, y: 300 }, { x: 30, y: 300 }],
  ['left outside by a smaller area', { x: 390, y: 790 }, { x: 288, y: 532 }],
])('a thumbnail that was %s', (_, from, to) => {
  expect(placedThumbnail(area, from)).toEqual(to);
});

test('a thumbnail stays clear of both insets, and at the top where there is no room', () => {
  expect(boundedThumbnail(area, { x: -5, y: 0 })).toEqual({ x: 0, y: 50 });
  // The lowest place would be 200 - 100 - 168 = -68, so the top wins.
  expect(boundedThumbnail({ ...area, height: 200 }, { x: 5, y: 90 })).toEqual({ x: 5, y: 50 });
});

test('a picture is enlarged threefold at most, and always covers its frame', () => {
  expect([0.4, 2, 9].map(boundedScale)).toEqual([1, 2, 3]);
  expect(boundedPan(area, 2, { x: 500, y: -500 })).toEqual({ x: 200, y: -400 });
  expect(boundedPan(area, 1, { x: 5, y: 5 })).toEqual({ x: 0, y: 0 });
});
