/*
 * Gives the moderation of somebody in one topic, with a TopicMember holding the state and doing
 * the work. The hook opens that holder while the screen is in focus, reads it by subscription and
 * hands reload and update on to it.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import type { MemberModeration } from './memberModeration';
import { TopicMember, topicMemberOf } from './TopicMember';

interface TopicMemberModeration extends MemberModeration {
  readonly canMention: boolean;
  readonly kicked: boolean;
}

/** Somebody in one topic of a group, and what the user may do about them there. */
export function useNativeImTopicMemberModeration(
  groupId: string,
  topicId: string,
  userId: string,
): TopicMemberModeration {
  const { userId: viewerId } = useGroupMembership(groupId);
  const isCurrent = useNativeImOperationScope(`topic-profile:${groupId}:${topicId}:${userId}`);
  const isFocused = useNativeImSceneFocus();
  const holder = useScopedObject(
    isCurrent,
    () => new TopicMember({ groupId, topicId, userId, viewerId, isCurrent }),
  );
  // open returns the function that closes it again, which React runs when the focus goes or the
  // holder is replaced.
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  const { record, error, busy } = useSyncExternalStore(holder.subscribe, holder.getState);
  // A record that isn't loaded differs from a removed member: both leave nothing to be done, but
  // only the second is reported as kicked.
  const isThere = record?.kicked === false;
  return {
    member: record && topicMemberOf(record),
    canMute: isThere && record.canMute,
    canKick: isThere && record.canKick,
    canMention: isThere && record.canMention,
    kicked: record?.kicked === true,
    error,
    busy,
    reload: () => void holder.load(),
    update: (request, minutes = 0) => holder.update(request, minutes),
  };
}
