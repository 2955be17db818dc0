import { shuffleArray } from '@/ui/toolkit/shuffleArray';

const DECOY_COUNT = 2;

/** The right word among others of the same phrase, in random order. */
export function drawQuizOptions(words: readonly string[], index: number): string[] {
  const right = words[index];
  if (!right) return [];
  const others = [...new Set(words)].filter((word) => word !== right);
  return shuffleArray([right, ...shuffleArray(others).slice(0, DECOY_COUNT)]);
}
