export const MAX_TOKEN_NAME_LENGTH = 128;
export const MAX_TOKEN_SYMBOL_LENGTH = 32;

/** Line breaks, other control characters, and invisible marks such as those of the reading direction. */
const GAP = /[\s\p{Cc}\p{Cf}]+/gu;

/** No script puts more marks on a letter; piled up, they cover the line above. */
const PILED_MARKS = /(\p{M}{3})\p{M}+/gu;

/**
 * Anybody can write a contract, so the texts it gives itself are made fit to stand beside an amount:
 * one line, cut between characters.
 */
export function toTokenLabel(text: string, maxLength: number): string {
  const line = text.replace(GAP, ' ').replace(PILED_MARKS, '$1').trim();
  return [...line].slice(0, maxLength).join('');
}
