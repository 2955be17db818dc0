/*
 * Remembers which members of the official groups are frozen out of mining, with the reason and the
 * time. Both public methods pass the same check first, so even looking needs the right to manage
 * members. A person counts as frozen as soon as an entry exists.
 */
import { MARUDO_COMMUNITY_GROUP_IDS } from '@/config/messaging';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { Group } from './Group';

type Restriction = { reason: string; updatedAt: string };

/** Who of the official groups' members may not mine any more. */
export class MiningRestrictions {
  private readonly frozen = new Map<string, Restriction>();

  constructor(private readonly conditions: Conditions) {}

  describe(group: Group, manager: Person, person: Person) {
    this.requireManager(group, manager, person);
    const restriction = this.frozen.get(keyOf(group, person));
    return {
      groupId: group.id,
      userId: person.userId,
      miningFrozen: restriction !== undefined,
      canFreeze: restriction === undefined,
      reason: restriction?.reason ?? '',
      updatedAt: restriction?.updatedAt ?? null,
    };
  }

  freeze(group: Group, manager: Person, person: Person, reason: string): void {
    this.requireManager(group, manager, person);
    const updatedAt = new Date(this.conditions.now()).toISOString();
    // Freezing again overwrites the earlier reason and time.
    this.frozen.set(keyOf(group, person), { reason, updatedAt });
  }

  private requireManager(group: Group, manager: Person, person: Person): void {
    const isOfficial = Object.values(MARUDO_COMMUNITY_GROUP_IDS).includes(group.id);
    // Nobody can look up or freeze themselves, not even an owner.
    if (!isOfficial || manager === person) {
      throw new ApiRefusal(403, ApiCode.permission, 'No mining to freeze');
    }
    group.requireManager(manager.userId, 'members');
    // The person must be a member at the time of the call.
    group.requireMember(person.userId);
  }
}

function keyOf(group: Group, { userId }: Person): string {
  // Group and person together, so a freeze in one group doesn't show in another.
  return `${group.id}:${userId}`;
}
