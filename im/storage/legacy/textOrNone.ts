/**
 * Passes strings through, the empty one included, and turns anything else into undefined.
 */
export function textOrNone(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}
