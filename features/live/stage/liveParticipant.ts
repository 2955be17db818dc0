import type { LiveSeat } from './liveSeat';

/** Somebody who is in the room right now. */
export interface LiveParticipant {
  readonly userId: string;
  readonly role: 'creator' | 'presenter' | 'cohost' | 'audience';
  readonly seat?: LiveSeat;
}

export interface LiveRoomActivityNotice {
  /** Grows by one with each notice. */
  readonly id: number;
  readonly kind: 'welcome' | 'joined';
  /** At most three of those who came. */
  readonly userIds: readonly string[];
  readonly total: number;
}
