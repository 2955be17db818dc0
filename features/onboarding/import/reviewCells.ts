import {
  hasNonAsciiMnemonicCharacters,
  isMnemonicWord,
  splitMnemonic,
  validateMnemonic,
} from '../mnemonicRules';
import { normalizeMnemonicInput } from '../normalizeMnemonicInput';
import type { InputProblem } from './importInput';

/** One cell for each word of a phrase of 12 or 24. */
export function padToGridSize(phrase: string): string[] {
  const words = splitMnemonic(phrase);
  const size = words.length > 12 ? 24 : 12;
  return Array.from({ length: size }, (_, index) => words[index] ?? '');
}

/** A cell holds one word, whatever is typed or pasted into it. */
export function cleanCell(text: string): string {
  return normalizeMnemonicInput(text).replaceAll(' ', '');
}

export function isWrongWord(cell: string): boolean {
  return cell !== '' && !isMnemonicWord(cell);
}

export function isCompletePhrase(cells: readonly string[]): boolean {
  return cells.every(Boolean) && validateMnemonic(cells.join(' '));
}

/** Nothing is said about a phrase that is still being typed. */
export function findPhraseProblem(cells: readonly string[]): InputProblem | undefined {
  if (cells.some((cell) => !cell) || isCompletePhrase(cells)) return undefined;
  const foreign = cells.findIndex(hasNonAsciiMnemonicCharacters);
  return foreign < 0
    ? { key: 'wallet.importMnemonicReviewInvalid' }
    : { key: 'wallet.importMnemonicReviewNonEnglishCharacter', values: { index: foreign + 1 } };
}
