/*
 * Checks the two stages an imported phrase passes: first the count of words for the chosen
 * ecosystem, then the grid of cells with its words, letters and checksum.
 */
import { findWordCountProblem } from './importInput';
import {
  cleanCell,
  findPhraseProblem,
  isCompletePhrase,
  isWrongWord,
  padToGridSize,
} from './reviewCells';

const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

test.each([
  [12, 'evm', undefined],
  [12, 'pi', { key: 'wallet.piMnemonicWordCountInvalid', values: { count: 12 } }],
  [24, 'pi', undefined],
  [11, 'evm', { key: 'wallet.mnemonicWordCountTooFew', values: { count: 11, remaining: 1 } }],
  [15, 'tron', { key: 'wallet.mnemonicWordCountBetween', values: { count: 15 } }],
  [25, 'evm', { key: 'wallet.mnemonicWordCountTooMany', values: { count: 25 } }],
] as const)('%i words for %s', (count, ecosystem, problem) => {
  expect(findWordCountProblem(count, ecosystem)).toEqual(problem);
});

test('the review judges words, letters and checksum', () => {
  const cells = padToGridSize(` ${PHRASE} `);
  expect(cells).toHaveLength(12);
  // Thirteen words no longer fit the grid of 12, so the next size is taken and 11 cells stay
  // empty.
  expect(padToGridSize(`${PHRASE} able`)).toHaveLength(24);
  expect(isCompletePhrase(cells)).toBe(true);

  const withLast = (word: string) => [...cells.slice(0, 11), cleanCell(word)];
  // The inner space is dropped, which makes a listed word, but twelve times "abandon" fails the
  // checksum.
  expect(findPhraseProblem(withLast('Aban don'))).toEqual({
    key: 'wallet.importMnemonicReviewInvalid',
  });
  expect(isWrongWord(cleanCell('Aban don'))).toBe(false);
  expect(findPhraseProblem(withLast('café'))).toEqual({
    key: 'wallet.importMnemonicReviewNonEnglishCharacter',
    values: { index: 12 },
  });
  // One empty cell is enough to hold back any verdict.
  expect(findPhraseProblem(withLast(''))).toBeUndefined();
});
