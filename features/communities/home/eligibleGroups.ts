import type { Community } from '@/im/model/topics/communityRecords';
import type { ImGroupRecord } from '@/im/requests/groups/groups';

const MAX_SHOWN = 100;
const MANAGERS = ['owner', 'admin'];

/** The groups that the user can make a community of, as far as they fit on the page. */
export function eligibleGroups(
  groups: readonly ImGroupRecord[],
  communities: readonly Community[],
): readonly ImGroupRecord[] {
  const taken = new Set(communities.map(({ groupId }) => groupId));
  return groups
    .filter(
      ({ id, role, status }) =>
        MANAGERS.includes(String(role)) && status !== 'closed' && !taken.has(id),
    )
    .slice(0, MAX_SHOWN);
}
