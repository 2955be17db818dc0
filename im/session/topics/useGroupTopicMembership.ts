/*
 * Joins or leaves one topic through changeTopicMembership, giving it the access, this hook's task
 * and the state as read at the call, not at the render.
 */
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useNativeImStateReader } from '../useNativeIm';
import { changeTopicMembership } from './topicMembership';
import { type CommunityTaskHolder, useCommunityTask } from './useCommunityTask';
import type { GroupTopicAccess } from './useGroupTopicAccess';

export interface GroupTopicMembership extends Pick<CommunityTaskHolder, 'busy' | 'error'> {
  /** True joins the topic, false leaves it. Never fails: `error` tells. */
  readonly update: (topic: GroupTopic, join: boolean, onDone?: () => void) => Promise<void>;
}

export function useGroupTopicMembership(
  groupId: string,
  topicId: string,
  access: GroupTopicAccess,
): GroupTopicMembership {
  const readState = useNativeImStateReader();
  // The revision is part of the target, so changed access gets a task of its own.
  const task = useCommunityTask(`group-topic-membership:${groupId}:${topicId}:${access.revision}`);
  return {
    busy: task.busy,
    error: task.error,
    update: async (topic, join, onDone) => {
      // The task belongs to this topicId: a call for another topic ends here, without onDone.
      if (topic.topicId !== topicId) return;
      await changeTopicMembership(topic, join, { access, task, state: readState() }, onDone);
    },
  };
}
