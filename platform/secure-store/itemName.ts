/**
 * The system's store takes letters, digits, "_", "-" and "." only. Every other character, and the
 * "." that marks them, becomes its code between dots, so two keys never share a name.
 */
export function toItemName(key: string): string {
  return key.replace(/[^\w-]/g, (character) => `.${character.charCodeAt(0).toString(16)}.`);
}
