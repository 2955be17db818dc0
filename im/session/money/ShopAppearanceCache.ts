/*
 * Keeps a bounded map from owner to appearance, with the time at which each entry should be asked
 * for again. Callers pass in the time; nothing here runs by itself. An entry past its time can
 * still be read until it is replaced or pushed out, so a refresh never blanks what is shown.
 * Clearing and invalidating raise a revision, which lets a caller notice that an answer on its way
 * has become outdated.
 */
import { PLAIN_APPEARANCE, type ShopAppearance } from '@/im/model/money/shopRecords';
import { SHOP_ITEM_KINDS } from '@/im/model/money/shopRules';

interface Entry {
  readonly value: ShopAppearance;
  readonly expiresAt: number;
  /** In a row. */
  readonly failures: number;
}

const FIRST_WAIT_MS = 5_000;
const LONGEST_WAIT_MS = 60_000;

/** What people wear, for a minute each; whoever was written longest ago goes first. */
export class ShopAppearanceCache {
  readonly #entries = new Map<string, Entry>();
  readonly #capacity: number;
  readonly #ttl: number;
  #revision = 0;

  constructor(capacity = 300, ttl = 60_000) {
    this.#capacity = capacity;
    this.#ttl = ttl;
  }

  /** Tells an answer whether it was asked for before the last change from here. */
  get revision(): number {
    return this.#revision;
  }

  clear(): void {
    this.#revision += 1;
    this.#entries.clear();
  }

  get(owner: string): ShopAppearance | undefined {
    return this.#entries.get(owner)?.value;
  }

  due(owner: string, now: number): boolean {
    const entry = this.#entries.get(owner);
    // The end itself counts as due: written at 0 with a ttl of 60,000, an entry is due at 60,000.
    return !entry || entry.expiresAt <= now;
  }

  put(owner: string, value: ShopAppearance, now: number): void {
    const held = this.get(owner);
    // The same record again redraws nobody.
    const kept = held && isSame(held, value) ? held : value;
    this.#write(owner, { value: kept, expiresAt: now + this.#ttl, failures: 0 });
  }

  fail(owner: string, now: number): void {
    const failures = (this.#entries.get(owner)?.failures ?? 0) + 1;
    // Doubles from 5 s: 5, 10, 20, 40, then 80 cut to 60. The capped exponent keeps the number
    // small however long the failures go on.
    const wait = Math.min(LONGEST_WAIT_MS, FIRST_WAIT_MS * 2 ** Math.min(failures - 1, 4));
    const value = this.get(owner) ?? PLAIN_APPEARANCE;
    this.#write(owner, { value, expiresAt: now + wait, failures });
  }

  invalidate(owner: string): void {
    this.#revision += 1;
    const entry = this.#entries.get(owner);
    // Value, failures and place in the order stay; the entry is merely due at once.
    if (entry) this.#entries.set(owner, { ...entry, expiresAt: 0 });
  }

  #write(owner: string, entry: Entry): void {
    // Setting a key that a Map already has keeps its old place, so without the delete a fresh
    // entry could be dropped as the oldest.
    this.#entries.delete(owner);
    this.#entries.set(owner, entry);
    // One write adds at most one entry, so dropping one is enough.
    const [oldest] = this.#entries.keys();
    if (this.#entries.size > this.#capacity && oldest !== undefined) this.#entries.delete(oldest);
  }
}

function isSame(one: ShopAppearance, other: ShopAppearance): boolean {
  return SHOP_ITEM_KINDS.every((kind) => one[kind] === other[kind]);
}
