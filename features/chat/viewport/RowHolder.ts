import { type ChatList, measureList } from './chatList';
import { findHeldRow, type HeldRow, readHeldRow } from './heldRow';

/** So long the rows that came in above the held one may find their heights. */
const SETTLE_MS = 1000;

/** Keeps what the user reads in its place while rows above it come in or change their heights. */
export class RowHolder {
  #held: HeldRow | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  /** Whether rows have just come in above. */
  get isSettling(): boolean {
    return this.#timer !== undefined;
  }

  take(list: ChatList, offset: number): void {
    this.#held = readHeldRow(list, offset);
  }

  /** To where the list must be scrolled, if it doesn't keep the row in place by itself. */
  findOffset(list: ChatList): number | undefined {
    const held = this.#held;
    if (!held || !measureList(list)) return undefined;
    const next = findHeldRow(list, held);
    const row = list.getLayout(next.index);
    if ((next === held && !this.isSettling) || !row) return undefined;
    if (next.index !== held.index) {
      this.endSettling();
      this.#timer = setTimeout(() => this.endSettling(), SETTLE_MS);
    }
    this.#held = next;
    return list.getFirstItemOffset() + row.y - next.top;
  }

  endSettling(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
  }
}
