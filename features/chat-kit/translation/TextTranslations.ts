/*
 * Holds the translations of one list by content id, along with the id whose settings are open. The
 * owner of the list passes in the current host through `follow`; `toggle`, `retry`, `apply` and
 * `showSettings` then begin runs through `#start`. A run is queued as a task and writes its
 * progress back through `show`. An entry counts only while identity, owner, scope and text still
 * match: lookups check this each time, and `dropStale` clears out what no longer does.
 */
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import { runTranslation } from './runTranslation';
import { runTranslationTask } from './runTranslationTask';
import type {
  TranslationChoice,
  TranslationContent,
  TranslationEntry,
  TranslationState,
} from './types';

/** The list whose texts can be translated. */
export interface TranslationHost {
  readonly ownerId: string;
  readonly scopeId: string;
  readonly contents: readonly TranslationContent[];
  /** Whether its reader still sees the list and may read it. */
  readonly isScopeCurrent: () => boolean;
}

interface TranslationsState {
  /** By content. */
  readonly entries: ReadonlyMap<string, TranslationEntry>;
  /** The content whose settings are open. */
  readonly openSettings: string | null;
}

const NO_ENTRIES: ReadonlyMap<string, TranslationEntry> = new Map();

/** The translations of one list. Each is dropped as soon as its text, its reader or their right to read changes. */
export class TextTranslations extends StateHolder<TranslationsState> {
  #host: TranslationHost | null = null;

  constructor() {
    super({ entries: NO_ENTRIES, openSettings: null });
  }

  /** After each drawing of the list. */
  follow(host: TranslationHost): void {
    this.#host = host;
    this.dropStale();
  }

  /**
   * Without a host no entry is live, so this empties the map and closes the settings.
   */
  close(): void {
    this.#host = null;
    this.dropStale();
  }

  readonly dropStale = (): void => {
    const { entries, openSettings } = this.getState();
    const live = [...entries].filter(([, entry]) => this.#isLive(entry));
    // Changes the state only when something was dropped. `follow` comes after each drawing, and a
    // change every time could cause drawing without end.
    if (live.length !== entries.size) this.change({ entries: new Map(live) });
    // Reads the state again, because the line above may just have removed the entry.
    if (openSettings && !this.getState().entries.has(openSettings)) this.closeSettings();
  };

  /** Hides a translation, or begins one. */
  toggle(contentId: string): void {
    if (!this.#find(contentId)) this.#start(contentId);
    else this.#store(contentId, undefined);
  }

  /**
   * Keeps the earlier choice if it had a target. An entry that failed before a target was known
   * has '' there, so the new run starts without a choice.
   */
  retry(contentId: string): void {
    const { state } = this.#find(contentId) ?? {};
    const { sourceChoice = 'auto', target = '', wifiOnly = true } = state ?? {};
    this.#start(contentId, target ? { source: sourceChoice, target, wifiOnly } : undefined);
  }

  apply(contentId: string, choice: TranslationChoice): void {
    if (this.#find(contentId)) this.#start(contentId, choice);
  }

  showSettings(contentId: string): void {
    if (!this.#find(contentId)) this.#start(contentId);
    // `#start` may refuse, so the settings open only if there is an entry to show.
    if (this.#find(contentId)) this.change({ openSettings: contentId });
  }

  readonly closeSettings = (): void => this.change({ openSettings: null });

  isCurrent(contentId: string): boolean {
    return this.#find(contentId) !== undefined;
  }

  #start(contentId: string, choice?: TranslationChoice): void {
    const host = this.#host;
    const content = host?.contents.find((item) => item.contentId === contentId);
    // Does nothing for a message that isn't in the list, for an empty owner, or for a reader who
    // can't see the list now.
    if (!content || !host?.ownerId || !host.isScopeCurrent()) return;
    let entry: TranslationEntry = {
      content,
      identity: getImRequestIdentitySnapshot(),
      state: {
        phase: 'detecting',
        source: '',
        sourceChoice: choice?.source ?? 'auto',
        target: choice?.target ?? '',
        wifiOnly: choice?.wifiOnly ?? true,
      },
    };
    this.#store(contentId, entry);
    // Compares the object, not the id: after a hide or a restart the map holds another entry or
    // none, and the old run can no longer write.
    const isCurrent = () => this.#find(contentId) === entry;
    const show = (changes: Partial<TranslationState>) => {
      if (!isCurrent()) return;
      // `entry` must move on together with the map. If only the map got the new object,
      // `isCurrent` would turn false and the run would shut itself out after its first step.
      entry = { ...entry, state: { ...entry.state, ...changes } };
      this.#store(contentId, entry);
    };
    void runTranslationTask(() => runTranslation({ content, choice, isCurrent, show }));
  }

  #find(contentId: string): TranslationEntry | undefined {
    const entry = this.getState().entries.get(contentId);
    return entry && this.#isLive(entry) ? entry : undefined;
  }

  #store(contentId: string, entry: TranslationEntry | undefined): void {
    // Works on a copy, so maps handed out earlier stay as they were.
    const entries = new Map(this.getState().entries);
    if (entry) entries.set(contentId, entry);
    else entries.delete(contentId);
    this.change({ entries });
    if (!entry && this.getState().openSettings === contentId) this.closeSettings();
  }

  /**
   * The text is compared too, so an edited message loses its translation although its id is the
   * same.
   */
  #isLive({ content, identity }: TranslationEntry): boolean {
    const host = this.#host;
    return (
      host !== null &&
      identity === getImRequestIdentitySnapshot() &&
      content.ownerId === host.ownerId &&
      content.scopeId === host.scopeId &&
      host.isScopeCurrent() &&
      host.contents.some(
        ({ contentId, text }) => contentId === content.contentId && text === content.text,
      )
    );
  }
}
