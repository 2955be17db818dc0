import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { LatestWork } from '@/platform/queue/LatestWork';

export interface CursorListState<Item, Cursor> {
  /** Null until there was an answer. */
  readonly items: readonly Item[] | null;
  /** Where the list goes on; 0 or "" at its end. */
  readonly next: Cursor;
  readonly busy: boolean;
  readonly failed: boolean;
}

interface CursorListPorts<Item, Cursor> {
  readonly first: Cursor;
  readonly isCurrent: () => boolean;
  readonly read: (cursor: Cursor) => Promise<{
    readonly items: readonly Item[];
    readonly nextCursor: Cursor;
  }>;
  readonly idOf: (item: Item) => string;
  /** The list ends there, whatever the service has. */
  readonly most?: number;
  readonly onFailure?: (error: unknown) => void;
}

/** A list of the service that is read page by page. The last read counts. */
export class CursorList<Item, Cursor extends string | number> extends StateHolder<
  CursorListState<Item, Cursor>
> {
  readonly #ports: CursorListPorts<Item, Cursor>;
  readonly #reads = new LatestWork();

  constructor(ports: CursorListPorts<Item, Cursor>) {
    super({ items: null, next: ports.first, busy: false, failed: false });
    this.#ports = ports;
  }

  readonly reload = (): Promise<void> => this.#load(this.#ports.first);

  readonly loadMore = (): Promise<void> => this.#load(this.getState().next);

  /** What is being read comes to nothing. */
  readonly drop = (): void => {
    this.#reads.end();
    this.change({ busy: false });
  };

  /** Without what it showed, and busy until the next read. */
  clear(): void {
    this.#reads.end();
    this.change({ items: null, next: this.#ports.first, busy: true, failed: false });
  }

  replace(update: (item: Item) => Item): void {
    this.change({ items: this.getState().items?.map(update) ?? null });
  }

  fail(): void {
    this.change({ failed: true });
  }

  async #load(cursor: Cursor): Promise<void> {
    const { isCurrent, read, first, onFailure } = this.#ports;
    if (!isCurrent()) return;
    const isLast = this.#reads.begin(isCurrent);
    this.change({ busy: true, failed: false });
    try {
      const { items, nextCursor } = await read(cursor);
      if (!isLast()) return;
      const held = cursor === first ? [] : (this.getState().items ?? []);
      this.change({ items: this.#join(held, items), next: nextCursor, busy: false });
    } catch (error) {
      if (!isLast()) return;
      onFailure?.(error);
      this.change({ busy: false, failed: true });
    }
  }

  #join(held: readonly Item[], added: readonly Item[]): readonly Item[] {
    const { idOf, most } = this.#ports;
    const known = new Set(held.map(idOf));
    return [...held, ...added.filter((item) => !known.has(idOf(item)))].slice(0, most);
  }
}
