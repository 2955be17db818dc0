/*
 * Offers codes that end in what the buyer asked for, holds a chosen one for a while and sells it
 * for points. The calls build on each other: a lock needs a code from the buyer's latest search,
 * and a purchase needs the token of that lock. The purchase replaces the person's publicUid and
 * keeps the old code in a history, while receipts stored by request let a repeated purchase return
 * the first result.
 */
import { randomInt, randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import type { People, Person } from '../people/People';
import { refuseMoney } from './refuseMoney';
import type { Shop } from './Shop';

const OFFERED = 4;
const DIGITS = 8;
const POINTS_PER_DIGIT = 100;

type Lock = { person: Person; code: string; points: string; token: string; expiresAt: number };
type Receipt = { code: string; orderId: string };
type Search = { query: string; codes: string[] };

/** Sells people the public code by which others find them. */
export class InvitationCodes {
  /** How long a code is kept for its buyer, in milliseconds. */
  lockLife = 2 * 60_000;
  /** How often somebody may have other codes shown. */
  refreshes = 5;
  private readonly refreshed = new Map<Person, number>();
  private readonly searches = new Map<Person, Search>();
  private readonly locks = new Map<string, Lock>();
  private readonly receipts = new Map<string, Receipt>();
  private readonly retired = new Map<Person, Receipt[]>();

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly shop: Shop,
  ) {}

  describe(person: Person) {
    return { code: person.publicUid, history: this.retired.get(person) ?? [] };
  }

  search(person: Person, query: string, refresh: boolean) {
    const left = this.refreshes - (this.refreshed.get(person) ?? 0);
    if (refresh && left <= 0) refuseMoney('SHOP_INVALID', 400);
    if (refresh) this.refreshed.set(person, (this.refreshed.get(person) ?? 0) + 1);
    const known = this.searches.get(person);
    // The same query without a refresh shows the same codes; a new query draws others without
    // costing a refresh.
    const search = known?.query === query && !refresh ? known : { query, codes: this.offer(query) };
    this.searches.set(person, search);
    // Codes taken since the draw are left out here, so fewer than four may come back.
    return {
      candidates: search.codes
        .filter((code) => this.isFree(code, person))
        .map((code) => ({ code, points: priceOf(query) })),
      remainingRefreshes: refresh ? left - 1 : left,
    };
  }

  lock(person: Person, code: string) {
    const search = this.searches.get(person);
    if (!search?.codes.includes(code) || !this.isFree(code, person)) {
      refuseMoney('SHOP_INVITATION_UNAVAILABLE');
    }
    // The price follows the ending that was searched for, not the code: two digits cost 200
    // points.
    const [token, points] = [randomUUID(), priceOf(search.query)];
    const expiresAt = this.conditions.now() + this.lockLife;
    this.locks.set(token, { person, code, points, token, expiresAt });
    return { code, points, token, expiresAt: new Date(expiresAt).toISOString() };
  }

  buy(person: Person, token: string, requestId: string): Receipt {
    // Has to come before the lock is looked at, since a finished purchase has deleted it.
    const known = this.find(person, requestId);
    if (known) return known;
    const lock = this.locks.get(token);
    // An unknown token fails here as well, having no person.
    if (lock?.person !== person) refuseMoney('SHOP_INVITATION_INVALID', 400);
    if (lock.expiresAt <= this.conditions.now()) refuseMoney('SHOP_INVITATION_LOCK_EXPIRED');
    if (!this.isFree(lock.code, person)) refuseMoney('SHOP_INVITATION_UNAVAILABLE');
    const { points, code } = lock;
    // The order comes first: if it throws, the code, the history and the lock stay as they were.
    const { id: orderId } = this.shop.order(person, { requestId, operation: 'invitation', points });
    const receipt = { code, orderId };
    this.retired.set(person, [
      { code: person.publicUid, orderId },
      ...(this.retired.get(person) ?? []),
    ]);
    person.publicUid = code;
    this.locks.delete(token);
    this.receipts.set(keyOf(person, requestId), receipt);
    return receipt;
  }

  find(person: Person, requestId: string): Receipt | undefined {
    return this.receipts.get(keyOf(person, requestId));
  }

  private offer(suffix: string): string[] {
    // An ending of 88 leaves six digits: a draw of 421 is padded to 000421 and gives P00042188.
    // The set drops repeats, so the ending must leave at least one digit for four different codes
    // to exist.
    const free = DIGITS - suffix.length;
    const codes = new Set<string>();
    while (codes.size < OFFERED) {
      codes.add(`P${String(randomInt(10 ** free)).padStart(free, '0')}${suffix}`);
    }
    return [...codes];
  }

  /** Neither somebody's own nor kept for another buyer. */
  private isFree(code: string, person: Person): boolean {
    const now = this.conditions.now();
    // A lock of the asker's own does not stand in the way, and an expired one stops counting
    // though it stays in the map.
    const isKept = [...this.locks.values()].some(
      (lock) => lock.code === code && lock.person !== person && lock.expiresAt > now,
    );
    return !isKept && this.people.list().every(({ publicUid }) => publicUid !== code);
  }
}

/** Longer endings are rarer. */
function priceOf(suffix: string): string {
  return String(suffix.length * POINTS_PER_DIGIT);
}

function keyOf({ userId }: Person, requestId: string): string {
  return `${userId}:${requestId}`;
}
