import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';
import { captureImUser } from './captureImUser';

interface Entry<Value> {
  held?: { readonly value: Value };
  /** Whether it belongs to who messages now. */
  readonly isOfUser: () => boolean;
  freshUntil: number;
  /** After a failure nothing is loaded before this time. */
  retryAt: number;
  flight?: Promise<Value | undefined>;
}

const RETAIN_MS = 1_800_000;
const COOL_DOWN_MS = 5000;

/**
 * What the service tells one messaging user in one wallet session; entries of others are gone. A value of
 * null counts as one.
 */
export class NativeImResourceCache<Value> {
  /** The one written first comes first. */
  readonly #entries = new Map<string, Entry<Value>>();
  readonly #changes = createSignal();
  readonly #ttl: number;
  readonly #capacity: number;

  constructor(ttl = 30_000, capacity = 300) {
    this.#ttl = ttl;
    this.#capacity = capacity;
  }

  readonly subscribe = this.#changes.subscribe;

  /** The value, though it may no longer be fresh. */
  peek(key: string): Value | undefined {
    return this.#find(key)?.held?.value;
  }

  /** The value while it is fresh. */
  read(key: string): Value | undefined {
    const entry = this.#find(key);
    return entry && entry.freshUntil > clock.now() ? entry.held?.value : undefined;
  }

  /** What is being loaded for the key comes too late then. */
  write(key: string, value: Value): void {
    this.#entries.delete(key);
    this.#open(key, { value }, clock.now() + this.#ttl);
    this.#changes.emit();
  }

  invalidate(key: string): void {
    this.#entries.delete(key);
    this.#changes.emit();
  }

  invalidateWhere(matches: (key: string) => boolean): void {
    for (const key of [...this.#entries.keys()]) {
      if (matches(key)) this.#entries.delete(key);
    }
    this.#changes.emit();
  }

  /**
   * The fresh value, or one that is loaded: once for all who ask meanwhile. Undefined when it comes too late,
   * and for some seconds after a failure, unless `force` is set.
   */
  async load(
    key: string,
    loader: () => Promise<Value | undefined>,
    force = false,
  ): Promise<Value | undefined> {
    const held = this.#find(key);
    if (held?.flight) return held.flight;
    if (!force && held) {
      const now = clock.now();
      if (held.freshUntil > now) return held.held?.value;
      if (held.retryAt > now) return undefined;
    }
    const entry = held ?? this.#open(key);
    entry.flight = this.#run(key, entry, loader).finally(() => {
      entry.flight = undefined;
    });
    return entry.flight;
  }

  async #run(
    key: string,
    entry: Entry<Value>,
    loader: () => Promise<Value | undefined>,
  ): Promise<Value | undefined> {
    const isCurrent = () => this.#entries.get(key) === entry && entry.isOfUser();
    // Whoever asks or writes in the same turn comes before the request.
    await Promise.resolve();
    if (!isCurrent()) return undefined;
    try {
      const value = await loader();
      if (value === undefined || !isCurrent()) return undefined;
      entry.held = { value };
      entry.freshUntil = clock.now() + this.#ttl;
      entry.retryAt = 0;
      this.#changes.emit();
      return value;
    } catch (error) {
      if (this.#entries.get(key) === entry) entry.retryAt = clock.now() + COOL_DOWN_MS;
      throw error;
    }
  }

  #find(key: string): Entry<Value> | undefined {
    const entry = this.#entries.get(key);
    if (!entry) return undefined;
    const isExpired = entry.held !== undefined && entry.freshUntil + RETAIN_MS <= clock.now();
    if (!isExpired && entry.isOfUser()) return entry;
    this.#entries.delete(key);
    return undefined;
  }

  #open(key: string, held?: Entry<Value>['held'], freshUntil = 0): Entry<Value> {
    const entry = { held, isOfUser: captureImUser(), freshUntil, retryAt: 0 };
    this.#entries.set(key, entry);
    for (const oldest of this.#entries.keys()) {
      if (this.#entries.size <= this.#capacity) break;
      this.#entries.delete(oldest);
    }
    return entry;
  }
}

/** Ties keys to the messaging session and the wallet's. */
export function nativeImResourceScope(generation: number, userId: string): string {
  return JSON.stringify([getWalletCoreSessionScope(), generation, userId]);
}

/** Of one user; the id can be read back from it. */
export function privateResourceKey(scope: string, userId: string): string {
  return JSON.stringify([scope, userId]);
}
