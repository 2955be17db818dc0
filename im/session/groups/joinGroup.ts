import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { joinImGroup } from '@/im/requests/groups/joining';
import type { ImGroupJoinPreview } from '@/im/requests/groups/joinPreview';
import { getImGroupJoinPreview } from '@/im/requests/groups/joinPreview';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';

export type GroupJoinStatus = ImGroupJoinPreview['joinStatus'];

const MAX_READS = 10;
const PAUSE_MS = 2000;
const DEADLINE_MS = 20_000;

/** Joins a group that is open to the user, and waits while the service makes them a member. */
export async function requestNativeImGroupJoin(
  groupId: string,
  known: GroupJoinStatus,
  scope: ImRequestScope,
  onSyncing: () => void,
  /** The group is given when the service told of it at once. */
  onJoined: (group?: ImGroupRecord) => void,
): Promise<GroupJoinStatus> {
  scope.requireCurrent();
  const answer = known === 'available' ? await joinImGroup(groupId, scope) : undefined;
  scope.requireCurrent();
  let status = answer?.status ?? known;
  if (status === 'syncing') {
    onSyncing();
    status = (await confirmNativeImGroupJoin(groupId, scope)).joinStatus;
    scope.requireCurrent();
  }
  if (status === 'joined') onJoined(answer?.status === 'joined' ? answer.group : undefined);
  return status;
}

/** Looks again until the service has settled what became of a join, or it takes too long. */
export async function confirmNativeImGroupJoin(
  groupId: string,
  scope: ImRequestScope,
): Promise<ImGroupJoinPreview> {
  const deadline = clock.now() + DEADLINE_MS;
  for (let reads = 1; ; reads += 1) {
    scope.requireCurrent();
    const preview = await getImGroupJoinPreview(groupId, scope);
    scope.requireCurrent();
    // Who has just joined can't join again: the service is only late.
    const isSettled = preview.joinStatus !== 'syncing' && preview.joinStatus !== 'available';
    if (isSettled) return preview;
    const left = deadline - clock.now();
    if (reads >= MAX_READS || left <= 0) return { ...preview, joinStatus: 'syncing' };
    await delay(Math.min(PAUSE_MS, left));
  }
}
