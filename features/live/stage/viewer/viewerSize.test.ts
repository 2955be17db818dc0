/*
 * Checks the size limits of the floating window and the clamping of its offset with plain numbers,
 * without rendering anything.
 */
import { viewerOffset, viewerSize } from './viewerSize';

const area = (width: number, height: number) => ({ x: 0, y: 0, width, height });

test.each([
  [
    'as it opens',
    area(390, 600),
    168,
    { width: 168, videoHeight: 195, height: 267, isShown: true },
  ],
  ['never wider than the largest', area(390, 600), 500, { width: 296, height: 415, maxX: 94 }],
  ['hidden where there is no room', area(140, 600), 168, { largest: 114, isShown: false }],
  ['of one size in a low area', area(390, 230), 168, { smallest: 136, largest: 136, maxY: 0 }],
])('the floating window is %s', (_, bounds, preferred, expected) => {
  // A row names just the fields it is about, since toMatchObject ignores the others. In the low
  // area (230 - 72) / 1.16 gives 136, below the usual 140, so both limits become 136.
  expect(viewerSize(bounds, preferred)).toMatchObject(expected);
});

test('a window lies in the upper right corner until it is dragged, and never leaves its area', () => {
  expect(viewerOffset({}, 222, 333)).toEqual({ x: 216, y: 6 });
  expect(viewerOffset({ x: 500, y: -20 }, 222, 333)).toEqual({ x: 222, y: 0 });
});
