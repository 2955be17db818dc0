/**
 * One page of a list that runs from old to new. Lists grow while clients page through them, so a
 * place is told by how many older items there are.
 */
export function takeNewest<Item>(
  items: readonly Item[],
  size: number,
  olderThan = items.length,
): { page: Item[]; older: number } {
  const older = Math.max(0, olderThan - size);
  return { page: items.slice(older, olderThan).reverse(), older };
}
