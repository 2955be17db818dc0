/*
 * Keeps pages of group topics in memory, keyed by wallet session and topics scope together.
 * remember() lets storeTopicsPage decide what is kept, and read() passes an entry through
 * currentTopicsEntry with the present time before giving it out. Subscribers hear of pages stored,
 * dropped or cleared, but not of reads or expiry.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';
import {
  currentTopicsEntry,
  type RememberTopicsOptions,
  storeTopicsPage,
  type TopicPageEntry,
} from './topicPageEntry';

const MAX_ENTRIES = 100;

/** The topics of groups, as users may see them; under another wallet session nothing is found. */
export class TopicPageStore {
  /** The one stored first comes first. */
  readonly #entries = new Map<string, TopicPageEntry>();
  readonly #changes = createSignal();

  readonly subscribe = this.#changes.subscribe;

  read(topicsScope: string): TopicPageEntry | undefined {
    const key = keyOf(topicsScope);
    const held = this.#entries.get(key);
    const entry = held && currentTopicsEntry(held, clock.now());
    // Setting a key that exists keeps its place in the map, so reading an entry doesn't save it
    // from being the next to go.
    if (entry) this.#entries.set(key, entry);
    else this.#entries.delete(key);
    return entry;
  }

  remember(
    topicsScope: string,
    groupId: string,
    page: GroupTopicsPage,
    options: RememberTopicsOptions,
  ): void {
    const key = keyOf(topicsScope);
    const held = this.#entries.get(key);
    const entry = storeTopicsPage(held, groupId, page, options, clock.now());
    if (!entry) return;
    // Deleted first so that the key moves to the end; setting alone would leave a renewed entry at
    // its old place.
    this.#entries.delete(key);
    this.#entries.set(key, entry);
    const [oldest] = this.#entries.keys();
    // With 100 entries held, a new key makes 101 and the first one goes. Renewing a held key
    // leaves the count as it was.
    if (this.#entries.size > MAX_ENTRIES && oldest !== undefined) this.#entries.delete(oldest);
    this.#changes.emit();
  }

  /** What is held of the group can still be shown, but has to be read anew. */
  expire(groupId: string): void {
    // One group may have entries under several scopes, so all are looked through. Replacing the
    // value of a present key is harmless during the loop.
    for (const [key, entry] of this.#entries) {
      if (entry.groupId === groupId) this.#entries.set(key, { ...entry, freshUntil: 0 });
    }
  }

  drop(groupId: string): void {
    for (const [key, entry] of this.#entries) {
      if (entry.groupId === groupId) this.#entries.delete(key);
    }
    this.#changes.emit();
  }

  clear(): void {
    this.#entries.clear();
    this.#changes.emit();
  }
}

function keyOf(topicsScope: string): string {
  // The session is asked for at each call, so a change of session changes the keys at once. As a
  // JSON array, the two parts can't run into each other.
  return JSON.stringify([getWalletCoreSessionScope(), topicsScope]);
}
