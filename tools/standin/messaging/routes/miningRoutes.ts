/*
 * Shows and sets mining restrictions for one member of a group. Both routes look up the group and
 * the member and leave the rules to MiningRestrictions, which also gets the person who asks.
 */
import { fieldsOf, textIn } from '../fields';
import type { Groups } from '../groups/Groups';
import type { MiningRestrictions } from '../groups/MiningRestrictions';
import type { People } from '../people/People';
import type { Routes } from './route';

/** Who of the official groups may mine. */
export function createMiningRoutes(
  groups: Groups,
  people: People,
  restrictions: MiningRestrictions,
): Routes {
  return {
    'GET /groups/*/marudo-mining-restrictions': (person, { query }, groupId = '') =>
      restrictions.describe(groups.get(groupId), person, people.get(query.get('userId') ?? '')),
    'POST /groups/*/marudo-mining-restrictions': (person, request, groupId = '') => {
      const fields = fieldsOf(request);
      const [group, member] = [groups.get(groupId), people.get(textIn(fields, 'userId'))];
      restrictions.freeze(group, person, member, textIn(fields, 'reason', 1000));
      // Described again after the freeze, so the reply has the same form as the GET and shows the
      // new state.
      return restrictions.describe(group, person, member);
    },
  };
}
