/*
 * Keeps who follows, blocks, has noticed or turns away whom, in maps and sets keyed by user id.
 * Each relation has one direction, from the person who acts to the other, and friendship isn't
 * stored but read from two followings. What follow writes, the questions about following, friends
 * and new followers read back, so that blocking changes their answers too. Nothing is announced:
 * callers ask again when they need the current state.
 */
import type { Conditions } from '../../conditions';
import type { Person } from './People';

/** Who follows and who blocks whom. Those who follow each other are friends. */
export class Relationships {
  /** Since when, by follower and followed. */
  private readonly followed = new Map<string, Map<string, number>>();
  private readonly blocked = new Map<string, Set<string>>();
  private readonly closed = new Set<string>();
  /** The followers that people have been shown. */
  private readonly noticed = new Map<string, Set<string>>();

  constructor(private readonly conditions: Conditions) {}

  follow({ userId }: Person, other: Person): void {
    const followed = this.followed.get(userId) ?? new Map<string, number>();
    // Following again keeps the first time, while unfollowing and then following starts a new one.
    if (!followed.has(other.userId)) followed.set(other.userId, this.conditions.now());
    this.followed.set(userId, followed);
  }

  unfollow({ userId }: Person, other: Person): void {
    this.followed.get(userId)?.delete(other.userId);
  }

  follows(person: Person, other: Person): boolean {
    return this.followsSince(person, other) !== undefined;
  }

  followsSince({ userId }: Person, other: Person): number | undefined {
    return this.followed.get(userId)?.get(other.userId);
  }

  noticeFollower(person: Person, follower: Person): void {
    add(this.noticed, person, follower);
  }

  /**
   * Looks from the other side: the following is stored under the follower, the notice under the
   * person followed. Notices outlast an unfollow, so a follower once noticed isn't new again after
   * coming back.
   */
  isNewFollower({ userId }: Person, other: Person): boolean {
    const isNoticed = this.noticed.get(userId)?.has(other.userId) === true;
    return !isNoticed && this.followed.get(other.userId)?.has(userId) === true;
  }

  befriend(one: Person, other: Person): void {
    this.follow(one, other);
    this.follow(other, one);
  }

  areFriends(one: Person, other: Person): boolean {
    return this.follows(one, other) && this.follows(other, one);
  }

  /** Neither follows the other any longer. */
  block(person: Person, other: Person): void {
    // Both directions go, so the friendship ends too. Unblocking brings neither back.
    this.unfollow(person, other);
    this.unfollow(other, person);
    add(this.blocked, person, other);
  }

  unblock({ userId }: Person, other: Person): void {
    this.blocked.get(userId)?.delete(other.userId);
  }

  blocks({ userId }: Person, other: Person): boolean {
    return this.blocked.get(userId)?.has(other.userId) === true;
  }

  blockedBy({ userId }: Person): string[] {
    // A copy, so callers can change the list without changing the blocks.
    return [...(this.blocked.get(userId) ?? [])];
  }

  /** Whether a person wants to hear nothing from strangers. */
  refusesStrangers({ userId }: Person): boolean {
    return this.closed.has(userId);
  }

  refuseStrangers({ userId }: Person, refuses: boolean): void {
    if (refuses) this.closed.add(userId);
    else this.closed.delete(userId);
  }
}

function add(lists: Map<string, Set<string>>, person: Person, other: Person): void {
  const list = lists.get(person.userId) ?? new Set();
  // The add method of a Set returns the set itself, so one line stores a new list or puts the old
  // one back.
  lists.set(person.userId, list.add(other.userId));
}
