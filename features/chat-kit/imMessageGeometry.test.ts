/*
 * Checks the widest bubble: four fifths of 366 is 292.8, while 366 − 48 − 34 leaves 284.
 */
import { imMessageBubbleMaxWidth } from './imMessageGeometry';

test.each([
  [366, false, 292.8],
  [366, true, 284],
  [49, false, 1],
  [83, true, 1],
])('in a row %d wide a bubble has room for its neighbours', (width, outgoing, expected) => {
  expect(imMessageBubbleMaxWidth(width, outgoing)).toBeCloseTo(expected);
});
