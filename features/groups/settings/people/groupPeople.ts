import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { listImGroupManagers, listImGroupMemberCursorPage } from '@/im/requests/groups/members';

/** As many as the page shows at most. */
const SHOWN = 8;

/** Those who run the group, and its first members after them. */
export async function loadGroupPeople(
  groupId: string,
  signal: AbortSignal,
): Promise<readonly ImGroupMember[]> {
  const [managers, { members }] = await Promise.all([
    listImGroupManagers(groupId, signal),
    listImGroupMemberCursorPage(groupId, undefined, SHOWN, signal),
  ]);
  const managerIds = new Set(managers.map(({ userId }) => userId));
  return [...managers, ...members.filter(({ userId }) => !managerIds.has(userId))];
}
