import type { NativeImWriter } from '../nativeImWriter';
import { isNativeImHistoryWindowRetained, retainNativeImHistoryWindows } from './historyWindow';

/** How far back a conversation's messages are loaded, and how fresh they are. */
export interface NativeImHistoryWindow {
  /** The page before this time is the next one; in milliseconds, as all times here. */
  readonly cursor: number;
  /** Whether the service has messages before `cursor`. */
  readonly hasMore: boolean;
  /** When the earliest loaded message was sent that came from the service; 0 without one. */
  readonly windowStart: number;
  /** When the latest messages were last read; 0 for never. */
  readonly headReadAt: number;
  /** Whether the service still had changes when they were last asked for. */
  readonly deltaPending?: boolean;
  /** Of the connection in which that was. */
  readonly connectionRevision: number;
}

/** The windows of one user, session and state of the history, and what screens know of them. */
export class HistoryWindows {
  #scope = '';
  /** The one written last comes last. */
  readonly #windows = new Map<string, NativeImHistoryWindow>();

  constructor(private readonly writer: Pick<NativeImWriter, 'getState' | 'write'>) {}

  /** Another scope begins with nothing. */
  enter(scope: string): void {
    if (scope === this.#scope) return;
    this.#scope = scope;
    this.#windows.clear();
    this.writer.write({ historyHasMore: new Map() });
  }

  /** Undefined once the messages no longer reach back to its beginning. */
  get(key: string): NativeImHistoryWindow | undefined {
    const window = this.#windows.get(key);
    const messages = this.writer.getState().messages.get(key);
    if (!window || isNativeImHistoryWindowRetained(messages, window.windowStart)) return window;
    this.#windows.delete(key);
    return undefined;
  }

  set(key: string, window: NativeImHistoryWindow): void {
    this.#windows.delete(key);
    this.#windows.set(key, window);
  }

  drop(key: string): void {
    this.#windows.delete(key);
  }

  /** After each change of the messages. */
  retain(): void {
    retainNativeImHistoryWindows(this.#windows, this.writer.getState().messages, this.writer);
  }

  /** Whether the user can go further back. */
  tellHasMore(key: string, hasMore: boolean): void {
    this.writer.write(({ historyHasMore: held }) =>
      held.get(key) === hasMore ? {} : { historyHasMore: new Map(held).set(key, hasMore) },
    );
  }
}
