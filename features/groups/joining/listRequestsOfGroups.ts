import type { ImRecord } from '@/im/requests/answers';
import { listImGroupJoinRequests } from '@/im/requests/groups/joining';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { type GroupJoinRequest, readJoinRequests } from './requestRecords';

/**
 * Who wants to join the groups that the user runs. A group that doesn't let the user see them has none, as
 * long as another one does; any other failure is one of the whole list.
 */
export async function listRequestsOfGroups(
  groups: readonly ImRecord[],
  scope: ImRequestScope,
): Promise<readonly GroupJoinRequest[]> {
  const managed = groups.filter(({ role }) => role === 'owner' || role === 'admin');
  const answers = await Promise.allSettled(
    managed.map(({ id }) => listImGroupJoinRequests(String(id), scope)),
  );
  const failures = answers.flatMap((answer) => (answer.status === 'rejected' ? answer.reason : []));
  const isBroken = failures.some((error) => groupMemberReadFailure(error) !== 'denied');
  if (failures.length > 0 && (isBroken || failures.length === answers.length)) {
    throw failures.find((error) => groupMemberReadFailure(error) !== 'denied') ?? failures[0];
  }
  return answers.flatMap((answer) =>
    answer.status === 'fulfilled' ? readJoinRequests(answer.value) : [],
  );
}
