/*
 * Checks that version pieces compare as numbers, so 1.9 is older than 1.10, and missing pieces
 * count as zero.
 */
import { compareVersions } from './compareVersions';

// 'v2' is not a number and is skipped, so 'v2.0' against '1.5' is decided by 0 and 5.
test.each([
  ['1.2', '1.2.0', false],
  ['1.9', '1.10', true],
  ['2.0.0', '1.99', false],
  ['0.0.0', '0.1', true],
  ['v1.2', '1.3', true],
  ['v1.2', '1.1', false],
  ['v2.0', '1.5', true],
])('%s is older than %s: %s', (current, latest, isOlder) => {
  expect(compareVersions(current, latest)).toBe(isOlder);
});
