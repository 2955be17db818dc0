/*
 * Views watch a person; whoever is due goes into a queue, and a short timer turns the queue into
 * batches for one request each. Answers go into the cache, and then the listeners of that batch
 * are called and read the new value. An owner is either queued or in flight, which keeps the same
 * person from being asked for twice at a time. Two checks guard late answers: the identity object
 * for a change of user, and the cache's revision for a change of what somebody wears.
 */
import { PLAIN_APPEARANCE, type ShopAppearance } from '@/im/model/money/shopRecords';
import { MAX_APPEARANCE_OWNERS } from '@/im/requests/money/shop';
import type { ImRequestIdentity } from '@/im/requests/requestIdentity';
import { ShopAppearanceCache } from './ShopAppearanceCache';

interface ShopAppearancePorts {
  now(): number;
  /** The app is in front. */
  isActive(): boolean;
  isOffered(): boolean;
  identity(): ImRequestIdentity;
  /** Tells when the app comes back, and when the shop opens or closes. */
  subscribe(listener: () => void): () => void;
  load(userId: string, owners: readonly string[]): Promise<ReadonlyMap<string, ShopAppearance>>;
  onError(error: unknown): void;
}

/** All that appear within it are asked for together. */
const WINDOW_MS = 20;

/** Keeps what the people on the screen wear, and asks for many at once. */
export class ShopAppearances {
  readonly #ports: ShopAppearancePorts;
  readonly #cache = new ShopAppearanceCache();
  /** Those on the screen; each view of a person has a listener. */
  readonly #watched = new Map<string, Set<() => void>>();
  readonly #queue = new Set<string>();
  readonly #inFlight = new Set<string>();
  #unsubscribe: (() => void) | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(ports: ShopAppearancePorts) {
    this.#ports = ports;
  }

  get(owner: string): ShopAppearance {
    // While the shop is closed people look plain, but the cache keeps what it has for when it
    // opens again.
    return (this.#ports.isOffered() && this.#cache.get(owner)) || PLAIN_APPEARANCE;
  }

  watch(owner: string, listener: () => void): () => void {
    const listeners = this.#watched.get(owner) ?? new Set();
    this.#watched.set(owner, listeners.add(listener));
    // One subscription serves all views: the first watch makes it, and the end of the last one
    // drops it.
    this.#unsubscribe ??= this.#ports.subscribe(() => this.#refresh());
    this.#enqueue(owner);
    return () => {
      listeners.delete(listener);
      if (listeners.size === 0) this.#watched.delete(owner);
      if (this.#watched.size > 0) return;
      this.#unsubscribe?.();
      this.#unsubscribe = undefined;
    };
  }

  invalidate(owner: string): void {
    this.#cache.invalidate(owner);
    // If the owner is in flight this does nothing; the raised revision then makes the running
    // request queue its batch again.
    if (this.#watched.has(owner)) this.#enqueue(owner);
  }

  /** For another user all begins anew. */
  reset(): void {
    this.#cache.clear();
    this.#queue.clear();
    // Otherwise the new user would wait for requests whose answers are going to be dropped.
    this.#inFlight.clear();
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#refresh();
  }

  /** Asks for whoever is due. */
  #refresh(): void {
    // Copied first, as a listener may begin or end a watch while it is called.
    const owners = [...this.#watched.keys()];
    this.#notify(owners);
    for (const owner of owners) this.#enqueue(owner);
  }

  #enqueue(owner: string): void {
    const { now, identity } = this.#ports;
    const isWanted =
      this.#isOpen() &&
      Boolean(identity().uid) &&
      this.#cache.due(owner, now()) &&
      !this.#inFlight.has(owner);
    if (!isWanted) return;
    this.#queue.add(owner);
    // The first owner starts the timer and later ones join it without moving it, so nobody waits
    // longer than the window.
    this.#timer ??= setTimeout(() => {
      // Cleared before loading, so owners who appear during the request can start a timer of their
      // own.
      this.#timer = undefined;
      this.#loadBatch();
    }, WINDOW_MS);
  }

  async #loadBatch(): Promise<void> {
    const { identity: readIdentity, load, now, isOffered, onError } = this.#ports;
    const identity = readIdentity();
    // Read before the request; any invalidation until the answer makes the two differ.
    const { revision } = this.#cache;
    const batch = this.#takeBatch();
    if (batch.length === 0 || !identity.uid) return;
    const isUntouched = () => this.#cache.revision === revision;
    try {
      const worn = await load(identity.uid, batch);
      // Leaves without touching the in-flight marks: after a reset they may belong to the new
      // user's requests.
      if (readIdentity() !== identity) return;
      if (isUntouched() && isOffered()) {
        for (const owner of batch) {
          // Somebody missing from the answer wears nothing and is stored so, or they would be
          // asked for again and again.
          this.#cache.put(owner, worn.get(owner) ?? PLAIN_APPEARANCE, now());
        }
      }
    } catch (error) {
      if (readIdentity() !== identity) return;
      if (isUntouched()) for (const owner of batch) this.#cache.fail(owner, now());
      onError(error);
    }
    // Must come before the queueing below, which refuses anyone still in flight.
    for (const owner of batch) this.#inFlight.delete(owner);
    this.#notify(batch);
    // Goes on with those who didn't fit, without a new window, until a batch is empty. After a
    // change the answer was not stored, so those still on the screen are queued again.
    if (isUntouched()) this.#loadBatch();
    else for (const owner of batch) if (this.#watched.has(owner)) this.#enqueue(owner);
  }

  /** The next ones who are still on the screen. */
  #takeBatch(): readonly string[] {
    const isOpen = this.#isOpen();
    const batch: string[] = [];
    for (const owner of [...this.#queue]) {
      const isWanted = isOpen && this.#watched.has(owner);
      // Those beyond the limit stay queued. The loop still runs to the end, to remove people who
      // have left; when closed it empties the queue, and the next refresh fills it again.
      if (isWanted && batch.length === MAX_APPEARANCE_OWNERS) continue;
      this.#queue.delete(owner);
      if (isWanted) batch.push(owner);
    }
    for (const owner of batch) this.#inFlight.add(owner);
    return batch;
  }

  #isOpen(): boolean {
    return this.#ports.isActive() && this.#ports.isOffered();
  }

  #notify(owners: readonly string[]): void {
    for (const owner of owners) {
      // A copy, since a Set being walked would also visit listeners added by the calls.
      for (const listener of [...(this.#watched.get(owner) ?? [])]) listener();
    }
  }
}
