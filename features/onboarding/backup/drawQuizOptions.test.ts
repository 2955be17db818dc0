/*
 * Checks that the right word is among the options, that none repeats, and that a phrase with few
 * different words yields fewer options.
 */
import { drawQuizOptions } from './drawQuizOptions';

test.each([
  ['different words', ['a', 'b', 'c', 'd'], 1, 3],
  ['a word that is there twice', ['a', 'b', 'a', 'c'], 2, 3],
  ['a phrase of two words', ['a', 'a', 'b', 'a'], 2, 2],
])('each option is another word, one of them right: %s', (_, words, index, count) => {
  const options = drawQuizOptions(words, index);
  expect(new Set(options).size).toBe(count);
  expect(options).toHaveLength(count);
  expect(options).toContain(words[index]);
});
