import { type ChatList, measureList, rowsOf } from './chatList';

/** Where a chat opens. */
export type ChatEntry =
  | { readonly atBottom: true }
  | {
      readonly atBottom: false;
      readonly messageId: string;
      /** How far below the message's top the view begins. */
      readonly offset: number;
    };

interface EntryPlace {
  /** To which the list must be scrolled. */
  readonly offset: number;
  /** Whether all rows that show there have their true heights. Until then the place is a guess. */
  readonly isCertain: boolean;
}

/** Undefined while the list isn't laid out; null when it hasn't got the message. */
export function findEntryOffset(list: ChatList, entry: ChatEntry): EntryPlace | null | undefined {
  const size = measureList(list);
  if (!size) return undefined;
  const rows = rowsOf(list);
  const index = entry.atBottom
    ? rows.length - 1
    : rows.findIndex(({ message }) => message.id === entry.messageId);
  const row = list.getLayout(index);
  if (index < 0 || !row) return null;
  const rowTop = list.getFirstItemOffset() + row.y;
  const top = entry.atBottom
    ? size.maxOffset
    : rowTop + Math.min(entry.offset, Math.max(0, row.height - 1));
  const offset = Math.min(Math.max(0, top), size.maxOffset);
  return { offset, isCertain: areRowsMeasured(list, offset, size.viewport) };
}

function areRowsMeasured(list: ChatList, offset: number, viewport: number): boolean {
  const start = offset - list.getFirstItemOffset();
  return rowsOf(list).every((_row, index) => {
    const row = list.getLayout(index);
    const isShown = row && row.y + row.height > start && row.y < start + viewport;
    return !isShown || row.isHeightMeasured === true;
  });
}
