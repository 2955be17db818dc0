/** Joins a page to a list that may have moved on meanwhile: what is known already doesn't come twice. */
export function appendNew<T extends { readonly id: string | number }>(
  held: readonly T[],
  added: readonly T[],
): readonly T[] {
  const known = new Set(held.map(({ id }) => id));
  return [...held, ...added.filter(({ id }) => !known.has(id))];
}
