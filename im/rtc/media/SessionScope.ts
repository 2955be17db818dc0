/*
 * Holds the facts that decide whether work may go on after a wait: the grant, the target, whether
 * the session is closed and whether its owner still wants it. Parts call the checks, which throw
 * once an answer has come too late, and use the same object to announce changes.
 */
import { clock } from '@/platform/clock/clock';
import type { RtcSessionGrant, RtcTarget } from './rtcGrant';

/** Whose session it is and whether it still counts: what all its parts ask after each wait. */
export class SessionScope {
  grant: RtcSessionGrant | null = null;
  /** None before the first connection. */
  target: RtcTarget | null = null;
  isClosed = false;
  recoveryAllowed = true;
  private readonly listeners = new Set<() => void>();

  constructor(
    readonly userId: string,
    private readonly isWanted: () => boolean,
  ) {}

  get isOwned(): boolean {
    return !this.isClosed && this.isWanted();
  }

  get isRoom(): boolean {
    return this.target !== null && 'roomId' in this.target;
  }

  get areIceServersExpired(): boolean {
    // The expiry is multiplied to match the clock's milliseconds: 100 becomes 100000, and at
    // exactly that moment it already counts as expired. Without a grant nothing expires.
    return this.grant !== null && this.grant.iceExpiresAt * 1000 <= clock.now();
  }

  requireOwner(): void {
    if (!this.isOwned) throw new Error('RTC_SESSION_IDENTITY_STALE');
  }

  requireCurrent(): void {
    this.requireOwner();
    if (this.areIceServersExpired) throw new Error('RTC_SESSION_ICE_EXPIRED');
  }

  subscribe(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  notify(): void {
    // Goes through a copy, so listeners may subscribe or unsubscribe while being called.
    for (const listener of [...this.listeners]) listener();
  }
}
