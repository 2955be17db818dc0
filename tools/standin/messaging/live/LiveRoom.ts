import type { Person } from '../people/People';
import type { LiveStage } from './LiveStage';

export type LiveSubscription = { memberNotify: boolean; followerNotify: boolean };

export type RobotComment = {
  readonly id: string;
  readonly locale: string;
  readonly content: string;
};

export type LiveRoom = {
  readonly id: string;
  name: string;
  readonly host: Person;
  /** Empty for a room of the host's own. */
  readonly groupIds: readonly string[];
  visibility: string;
  readonly broadcastMode: string;
  readonly categoryId?: string;
  readonly createdAt: number;
  /** Whether it is paused shows in what the host sends. */
  status: 'waiting' | 'live' | 'ended';
  /** People who are only counted, and how many of them only watch. */
  audience: { active: number; viewers: number };
  coverUri?: string;
  startedAt?: number;
  endedAt?: number;
  /** Until when a host is taken to be there; absent where the stand-in plays the host. */
  leaseEndsAt?: number;
  /** Somebody's phone has come in: from then on a played host sends sound and pictures. */
  isVisited: boolean;
  readonly stage: LiveStage;
  /** Whoever may not come in any more. */
  readonly banned: Set<Person>;
  readonly subscriptions: Map<Person, LiveSubscription>;
  readonly robot: { isOn: boolean; comments: RobotComment[] };
};

export function typeOf({ groupIds }: LiveRoom): 'group' | 'personal' {
  return groupIds.length > 0 ? 'group' : 'personal';
}

export function subscriptionOf({ subscriptions }: LiveRoom, person: Person): LiveSubscription {
  return subscriptions.get(person) ?? { memberNotify: true, followerNotify: true };
}
