import type { StandinRequest } from '../../http';

/** A part of a list, by the position at which it begins; `next` is 0 after the last one. */
export function pageOf<Item>(list: readonly Item[], { query }: StandinRequest) {
  const start = Number(query.get('cursor') || 0);
  const end = start + Number(query.get('limit') ?? 30);
  return { items: list.slice(start, end), next: end < list.length ? end : 0 };
}

/** An answer that holds such a part under the name. */
export function pageNamed<Item>(
  name: string,
  { items, next }: { items: Item[]; next: number },
  describe: (item: Item) => unknown,
) {
  return { [name]: items.map(describe), ...(next && { nextCursor: String(next) }) };
}
