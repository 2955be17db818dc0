/** What is held and what was just read, each entry once: at its first place, with the newer data. */
export function joinPages<T>(
  held: readonly T[],
  read: readonly T[],
  keyOf: (entry: T) => string,
): readonly T[] {
  return [...new Map([...held, ...read].map((entry) => [keyOf(entry), entry])).values()];
}
