import type { Person } from '../people/People';

export type LiveRoom = {
  readonly id: string;
  readonly name: string;
  readonly host: Person;
  /** Empty for a room of the host's own. */
  readonly groupIds: readonly string[];
  readonly startedAt: number;
  isOnAir: boolean;
};

export function typeOf({ groupIds }: LiveRoom): 'group' | 'personal' {
  return groupIds.length > 0 ? 'group' : 'personal';
}
