/**
 * Turns typed text into tags and back, and tells whether they may be sent. Splitting never
 * shortens anything, so excess is left for the check to find.
 */
const MAX_TAGS = 5;
const MAX_TAG_LENGTH = 32;
/** Five full tags with what stands between them. */
export const MAX_TAG_TEXT = MAX_TAGS * MAX_TAG_LENGTH + MAX_TAGS - 1;

/**
 * Takes both comma forms and drops blanks: 'gear, ，snow' gives ['gear', 'snow'].
 */
export function splitThreadTags(text: string): readonly string[] {
  return text
    .split(/[,，]/)
    .map((tag) => tag.trim())
    .filter(Boolean);
}

export function joinThreadTags(tags: readonly string[]): string {
  return tags.join(', ');
}

/**
 * An empty list passes, and repeated tags count separately.
 */
export function areThreadTagsValid(tags: readonly string[]): boolean {
  return tags.length <= MAX_TAGS && tags.every((tag) => tag.length <= MAX_TAG_LENGTH);
}
