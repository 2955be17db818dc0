const ZERO_WIDTH_SPACE = /\u200B/g;
/** Soft hyphens, joiners, direction marks and annotation marks: nobody sees or types them. */
const INVISIBLE = /[\u00AD\u061C\u180E\u200C-\u200F\u202A-\u202E\u2060-\u206F\uFFF9-\uFFFB]/g;
const WHITE_SPACE = /[\s\uFEFF]+/g;

/** A typed or pasted phrase as plain lower-case words with single spaces between them. */
export function normalizeMnemonicInput(text: string): string {
  return text
    .normalize('NFKD')
    .replace(ZERO_WIDTH_SPACE, ' ')
    .replace(INVISIBLE, '')
    .replace(WHITE_SPACE, ' ')
    .trim()
    .toLowerCase();
}
