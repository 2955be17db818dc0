/*
 * Wraps the BIP39 library and its English word list with the app's own cleaning of input, and
 * holds the rules of the backup quiz. Validation, splitting and word lookup all normalize first,
 * so case and stray white space don't matter to them.
 */
import { generateMnemonic as generatePhrase, validateMnemonic as isPhrase } from '@scure/bip39';
import { wordlist } from '@scure/bip39/wordlists/english.js';
import { normalizeMnemonicInput } from './normalizeMnemonicInput';

const words = new Set(wordlist);

/**
 * 128 bits and 4 of checksum make 132, or 12 words of 11 bits; 256 and 8 make 264, or 24 words.
 */
export function generateMnemonic(strength: 128 | 256 = 128): string[] {
  return generatePhrase(wordlist, strength).split(' ');
}

export function splitMnemonic(text: string): string[] {
  // Splitting an empty text gives one empty string, which the filter drops, so no input means no
  // words.
  return normalizeMnemonicInput(text).split(' ').filter(Boolean);
}

export function validateMnemonic(text: string): boolean {
  return isPhrase(normalizeMnemonicInput(text), wordlist);
}

export function isMnemonicWord(text: string): boolean {
  return words.has(normalizeMnemonicInput(text));
}

export function hasNonAsciiMnemonicCharacters(text: string): boolean {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: the range of ASCII
  return /[^\u0000-\u007F]/.test(normalizeMnemonicInput(text));
}

/** The positions, from 0, that the backup quiz asks for. */
export function getMnemonicVerificationIndices(wordCount: number): readonly number[] {
  if (wordCount === 24) return [5, 15, 23];
  // The highest position, 11, exists in each of these lengths.
  return [12, 15, 18, 21].includes(wordCount) ? [2, 6, 11] : [];
}

export function getMnemonicVerificationState(
  phrase: readonly string[],
  /** The chosen words by position. */
  answers: Readonly<Record<number, string>>,
): 'incomplete' | 'wrong' | 'correct' {
  const indices = getMnemonicVerificationIndices(phrase.length);
  // The length test is needed because every() is true for an empty list, which would make an
  // unsupported phrase count as answered.
  const isAnswered = indices.length > 0 && indices.every((index) => answers[index]);
  if (!isAnswered || phrase.some((word) => !word.trim())) return 'incomplete';
  return indices.every((index) => answers[index] === phrase[index]) ? 'correct' : 'wrong';
}
