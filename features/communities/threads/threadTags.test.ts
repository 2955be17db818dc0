/*
 * Each text is split, and the resulting tags are then checked for count and length. All texts,
 * invalid ones too, must fit into the input.
 */
import { areThreadTagsValid, MAX_TAG_TEXT, splitThreadTags } from './threadTags';

/**
 * Exactly the longest tag allowed; one more letter makes the last case invalid.
 */
const full = 'a'.repeat(32);

test.each([
  ['gear, winter，snow,, ', ['gear', 'winter', 'snow'], true],
  [Array(5).fill(full).join(','), Array(5).fill(full), true],
  ['a,b,c,d,e,f', ['a', 'b', 'c', 'd', 'e', 'f'], false],
  [`${full}a`, [`${full}a`], false],
])('the tags "%s" are told apart and checked', (text, tags, isValid) => {
  expect(splitThreadTags(text)).toEqual(tags);
  expect(areThreadTagsValid(tags)).toBe(isValid);
  expect(text.length).toBeLessThanOrEqual(MAX_TAG_TEXT);
});
