import { useEffect, useEffectEvent, useRef } from 'react';
import {
  type CommunityThreadChange,
  getCommunityThread,
  updateCommunityThread,
} from '@/im/requests/topics/communityThreads';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useCommunityChannelAuthority } from '../channels/useCommunityChannelAuthority';

type ThreadFlag = 'resolved' | 'locked' | 'archived';

export type ThreadPageController = ReturnType<typeof useThreadPage>;

/** A thread and what the user may do in it. It stays while it is read anew: somebody may be writing. */
export function useThreadPage(threadId: string) {
  const resource = useCommunityResource(threadId, (signal) => getCommunityThread(threadId, signal));
  const thread = useKeptValue(threadId, resource);
  const authority = useCommunityChannelAuthority(
    thread?.channelId ?? '',
    thread?.communityId ?? '',
  );
  const moderation = useCommunityTask(`${threadId}:moderate`);
  const { channel, access } = authority;
  const canManageContent = channel?.permissions?.manageContent === true;

  const seen = useRef(access);
  const follow = useEffectEvent((latest: typeof access) => {
    const { groupId } = seen.current;
    seen.current = latest;
    // The first time, the group only became known.
    if (groupId === latest.groupId) void resource.refresh();
  });
  useEffect(() => {
    if (seen.current !== access) follow(access);
  }, [access]);

  return {
    thread,
    resource,
    authority,
    moderation,
    canManageContent,
    toggle: async (flag: ThreadFlag): Promise<void> => {
      if (!thread || !channel || !access.current()) return;
      if (flag !== 'resolved' && !canManageContent) return;
      const change: CommunityThreadChange = {
        expectedRevision: thread.revision,
        [flag]: !thread[flag],
      };
      const changed = await moderation.run((signal) =>
        updateCommunityThread(threadId, change, signal),
      );
      if (changed) resource.setValue(changed);
      // The right to it may be gone. Whoever may still read goes on writing.
      else authority.refresh();
    },
    /** After somebody else's change. */
    reload: () => {
      moderation.setError(null);
      void resource.refresh();
    },
  };
}
