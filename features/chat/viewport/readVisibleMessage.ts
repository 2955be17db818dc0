import { type ChatList, rowsOf } from './chatList';

/** The message at the top of the view, and how far below that row's top the view begins. */
export interface VisibleAnchor {
  readonly id: string;
  /** In whole dp. */
  readonly offset: number;
}

export function readVisibleMessage(
  list: ChatList,
  scrollOffset: number,
): VisibleAnchor | undefined {
  const rows = rowsOf(list);
  if (rows.length === 0) return undefined;
  const y = Math.max(0, scrollOffset - list.getFirstItemOffset());
  const index = findRowAt(list, y, rows.length);
  const id = rows[index]?.message.id;
  if (!id) return undefined;
  const row = list.getLayout(index);
  const offset = row ? Math.min(Math.max(0, y - row.y), Math.max(0, row.height - 1)) : 0;
  return { id, offset: Math.round(offset) };
}

/** The list's own first visible row may be behind by a scroll; then halving finds the right one. */
export function findRowAt(list: ChatList, y: number, count: number): number {
  const first = Math.max(0, list.computeVisibleIndices().startIndex);
  const row = list.getLayout(first);
  if (row && y >= row.y && y < row.y + row.height) return first;
  let low = 0;
  let high = count - 1;
  while (low < high) {
    const middle = Math.floor((low + high) / 2);
    const layout = list.getLayout(middle);
    if (!layout) return first;
    if (y < layout.y + layout.height) high = middle;
    else low = middle + 1;
  }
  return low;
}
