import type { Person } from '../people/People';

export type LiveRoom = {
  readonly id: string;
  readonly name: string;
  readonly host: Person;
  /** Empty for a room of the host's own. */
  readonly groupIds: readonly string[];
  readonly visibility: string;
  readonly broadcastMode: string;
  readonly categoryId?: string;
  readonly createdAt: number;
  status: 'waiting' | 'live' | 'paused' | 'ended';
  /** How many people are there, and how many of them only watch. */
  audience: { active: number; viewers: number };
  coverUri?: string;
  startedAt?: number;
};

export function typeOf({ groupIds }: LiveRoom): 'group' | 'personal' {
  return groupIds.length > 0 ? 'group' : 'personal';
}
