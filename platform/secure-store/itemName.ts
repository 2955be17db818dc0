/**
 * The system's store takes letters, digits, "_", "-" and "." only. Every other character, and the
 * "." that marks them, becomes its code between dots, so two keys never share a name.
 */
export function toItemName(key: string): string {
  return key.replace(/[^\w-]/g, (character) => `.${character.charCodeAt(0).toString(16)}.`);
}

/** All that these are made of, `toItemName` could have made, too. */
const AMBIGUOUS = /^(?:[\w-]|\.[0-9a-f]+\.)*$/;

/** Earlier versions stored an item under its plain key, where the system takes that. */
export function toEarlierItemName(key: string): string | null {
  return /^[\w.-]+$/.test(key) && !AMBIGUOUS.test(key) ? key : null;
}
