import { type ChatList, measureList, rowsOf } from './chatList';
import { findRowAt } from './readVisibleMessage';

/**
 * The second row of the view, by which the user's place is held. The list itself keeps the first one in place;
 * but when that changes its height, as with a picture that has come, all that is being read would move. And
 * of several pages that come at once, the list places all but the first by an old position.
 */
export interface HeldRow {
  readonly firstId: string;
  readonly id: string;
  readonly index: number;
  /** From the top of the first row. */
  readonly distance: number;
  /** From the top of the view. */
  readonly top: number;
}

export function readHeldRow(list: ChatList, scrollOffset: number): HeldRow | undefined {
  const rows = rowsOf(list);
  const size = measureList(list);
  const y = scrollOffset - list.getFirstItemOffset();
  const index = findRowAt(list, Math.max(0, y), rows.length) + 1;
  const [first, row] = [list.getLayout(index - 1), list.getLayout(index)];
  const [firstId, id] = [rows[index - 1]?.message.id, rows[index]?.message.id];
  if (!size || !first || !row || !firstId || !id || row.y - y >= size.viewport) return undefined;
  return { firstId, id, index, distance: row.y - first.y, top: row.y - y };
}

/** The held row as it stands now; the same record when the list keeps it in place by itself. */
export function findHeldRow(list: ChatList, held: HeldRow): HeldRow {
  const rows = rowsOf(list);
  const index = rows.findIndex(({ message }) => message.id === held.id);
  const first = list.getLayout(rows.findIndex(({ message }) => message.id === held.firstId));
  const row = list.getLayout(index);
  if (!first || !row) return held;
  const distance = row.y - first.y;
  const isKept = index === held.index && Math.abs(distance - held.distance) < 1;
  return isKept ? held : { ...held, index, distance };
}
