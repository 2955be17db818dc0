/** The filled texts of a list from outside. */
export function textsIn(list: unknown): readonly string[] {
  return Array.isArray(list)
    ? list.filter((item): item is string => typeof item === 'string' && item !== '')
    : [];
}
