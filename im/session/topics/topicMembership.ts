/*
 * Sends one join or leave request and settles what became of it before the rest of the app is
 * told. When a failure is no definite rejection, the topic is read back and its `joined` decides.
 * Afterwards the group's topic access is invalidated and the conversations are refreshed, unless
 * the change is known not to have happened or the user's session is no longer the same.
 */
import { captureError } from '@/api/log/captureError';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { updateGroupTopicMembership } from '@/im/requests/groups/topicChanges';
import { getGroupTopic } from '@/im/requests/groups/topics';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import { isDefiniteCommunityRejection } from '../groups/communityFailure';
import type { NativeImState } from '../nativeImState';
import { captureNativeImScope } from '../sessionScope';
import type { CommunityTask } from './communityTask';
import { invalidateGroupTopicAccess } from './topicAccess';
import type { GroupTopicAccess } from './useGroupTopicAccess';

interface MembershipPorts {
  readonly access: GroupTopicAccess;
  readonly task: Pick<CommunityTask, 'run' | 'isCurrent'>;
  readonly state: Pick<NativeImState, 'session' | 'refresh'>;
}

/** Joins or leaves a topic. `onDone` runs once the service has confirmed it; a failure shows on the task. */
export async function changeTopicMembership(
  { groupId, topicId, canJoin, joined }: GroupTopic,
  join: boolean,
  { access, task, state }: MembershipPorts,
  onDone?: () => void,
): Promise<void> {
  if (!access.current() || access.groupId !== groupId || !(join ? canJoin : joined)) return;
  const scope = captureNativeImScope(state.session);
  const identity = getImRequestIdentitySnapshot();
  const isSameUser = () => scope?.isLive() === true && getImRequestIdentitySnapshot() === identity;
  // Starts false, so that after a definite rejection nothing is invalidated or refreshed.
  let mayHaveChanged = false;

  const isDone = await task.run(async (signal) => {
    const counts = () => !signal.aborted && isSameUser() && access.current();
    try {
      await updateGroupTopicMembership(groupId, topicId, join, signal);
      mayHaveChanged = true;
    } catch (error) {
      if (isDefiniteCommunityRejection(error)) throw error;
      // An unclear failure may hide a change that was made, so it counts as one until the
      // read-back says otherwise. If that read fails too, this stays true.
      mayHaveChanged = true;
      if (!counts()) throw error;
      const topic = await getGroupTopic(groupId, topicId, signal).catch((readError: unknown) => {
        if (counts()) captureError(readError, { operation: 'group_topic_membership_readback' });
      });
      if (topic) mayHaveChanged = topic.joined === join;
      // When a join failed unclearly but `joined` reads true, the task ends as done; otherwise the
      // first error goes on to the task.
      if (topic?.joined !== join) throw error;
    }
    return true;
  });

  if (!isSameUser()) return;
  if (isDone && task.isCurrent() && access.current()) onDone?.();
  if (!mayHaveChanged) return;
  invalidateGroupTopicAccess(groupId);
  try {
    await state.refresh({ conversationsOnly: true });
  } catch (error) {
    if (isSameUser()) captureError(error, { operation: 'group_topic_membership_refresh' });
  }
}
