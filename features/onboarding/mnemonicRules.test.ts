/*
 * Pins down how phrases are cleaned, validated, generated and quizzed. The helpers are called with
 * untidy text on purpose, since each of them normalizes its own input.
 */
import {
  generateMnemonic,
  getMnemonicVerificationIndices,
  getMnemonicVerificationState,
  hasNonAsciiMnemonicCharacters,
  isMnemonicWord,
  validateMnemonic,
} from './mnemonicRules';
import { normalizeMnemonicInput } from './normalizeMnemonicInput';

const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

// A zero-width space parts two words, while a soft hyphen or a direction mark vanishes within one.
// Full-width letters become plain ones.
test.each([
  ['  Abandon\u200BABILITY  ', 'abandon ability'],
  ['aban\u00ADdon', 'abandon'],
  ['abandon\u00A0ability\r\n\table', 'abandon ability able'],
  ['\uFF41\uFF42\uFF4C\uFF45', 'able'],
  ['\u202Dabandon\u202C', 'abandon'],
])('cleans %j', (typed, clean) => {
  expect(normalizeMnemonicInput(typed)).toBe(clean);
});

test('a phrase is valid by its words, their number and its checksum', () => {
  expect(validateMnemonic(` ${PHRASE.toUpperCase().replace(/ /g, '\n ')} `)).toBe(true);
  // All twelve words are in the list here, so only the checksum can fail.
  expect(validateMnemonic(PHRASE.replace('about', 'abandon'))).toBe(false);
  // Eleven words are no valid length, whatever the checksum.
  expect(validateMnemonic(PHRASE.replace(' about', ''))).toBe(false);
  expect(validateMnemonic('')).toBe(false);
  expect(generateMnemonic()).toHaveLength(12);
  // The checksum is tested on a fresh phrase of 24 words, as 256 bits give.
  expect(validateMnemonic(generateMnemonic(256).join(' '))).toBe(true);
});

test('a word stands alone and in the list', () => {
  expect([' Abandon ', '', 'abandon ability', 'zant'].map(isMnemonicWord)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  // The accent of the first word survives as a combining mark outside ASCII; the full-width letter
  // folds to a plain one before the test.
  expect(['café', 'CAFE', '\uFF41'].map(hasNonAsciiMnemonicCharacters)).toEqual([
    true,
    false,
    false,
  ]);
});

test('the quiz asks for three words and judges them', () => {
  // Lengths without a quiz, such as 13 and 0, get no positions.
  expect([24, 12, 18, 13, 0].map(getMnemonicVerificationIndices)).toEqual([
    [5, 15, 23],
    [2, 6, 11],
    [2, 6, 11],
    [],
    [],
  ]);
  const phrase = PHRASE.split(' ');
  const judge = (answers: Record<number, string>) => getMnemonicVerificationState(phrase, answers);
  expect(judge({ 2: 'abandon', 6: 'abandon' })).toBe('incomplete');
  // Every position is answered, but the last word of the phrase is "about".
  expect(judge({ 2: 'abandon', 6: 'abandon', 11: 'abandon' })).toBe('wrong');
  expect(judge({ 2: 'abandon', 6: 'abandon', 11: 'about' })).toBe('correct');
});
