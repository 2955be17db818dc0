/*
 * Checks that tags are split, trimmed and made distinct, and that an eleventh tag or a
 * twenty-first character is refused.
 */
import { readContactTags } from './readContactTags';

test.each([
  ['a, b，a\n c,,', ['a', 'b', 'c']],
  [' ', []],
  [Array.from({ length: 10 }, (_, index) => 't'.repeat(20 - index)).join(), expect.any(Array)],
  [Array.from({ length: 11 }, (_, index) => index).join(), undefined],
  ['t'.repeat(21), undefined],
])('%j', (text, tags) => {
  expect(readContactTags(text)).toEqual(tags);
});
