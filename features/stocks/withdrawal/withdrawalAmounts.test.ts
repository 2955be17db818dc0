/*
 * Shows that amounts are compared digit by digit, where floating-point numbers would round
 * 9007199254740993 down, and that malformed text doesn't count as more.
 */
import { isMoreThanAvailable } from './withdrawalAmounts';

test.each([
  ['250', '250.00', false],
  ['9.5', '10', false],
  ['250.000000000000000001', '250', true],
  ['9007199254740993', '9007199254740992', true],
  ['1.5,0', '1', false],
  ['', '0', false],
])('of the amount "%s" and the available %s, more is wanted: %s', (text, available, isMore) => {
  expect(isMoreThanAvailable(text, available)).toBe(isMore);
});
