import { type ChatList, measureList, rowsOf } from './chatList';
import { findRowAt } from './readVisibleMessage';

/**
 * The second row of the view, by which the user's place is held. The list itself keeps the first one in place;
 * but when that changes its height, as with a picture that has come, all that is being read would move.
 */
export interface HeldRow {
  readonly firstId: string;
  readonly id: string;
  /** From the top of the first row. */
  readonly distance: number;
  /** From the top of the view. */
  readonly top: number;
}

export function readHeldRow(list: ChatList, scrollOffset: number): HeldRow | undefined {
  const rows = rowsOf(list);
  const size = measureList(list);
  const y = scrollOffset - list.getFirstItemOffset();
  const index = findRowAt(list, Math.max(0, y), rows.length);
  const [first, row] = [list.getLayout(index), list.getLayout(index + 1)];
  const [firstId, id] = [rows[index]?.message.id, rows[index + 1]?.message.id];
  if (!size || !first || !row || !firstId || !id || row.y - y >= size.viewport) return undefined;
  return { firstId, id, distance: row.y - first.y, top: row.y - y };
}

/** Where the list must be scrolled for the held row to stay; undefined when the list sees to that. */
export function findHeldOffset(
  list: ChatList,
  held: HeldRow,
): { readonly offset: number; readonly distance: number } | undefined {
  const rows = rowsOf(list);
  const first = list.getLayout(rows.findIndex(({ message }) => message.id === held.firstId));
  const row = list.getLayout(rows.findIndex(({ message }) => message.id === held.id));
  if (!first || !row) return undefined;
  const distance = row.y - first.y;
  if (Math.abs(distance - held.distance) < 1) return undefined;
  return { offset: list.getFirstItemOffset() + row.y - held.top, distance };
}
