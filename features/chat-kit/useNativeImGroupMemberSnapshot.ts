/*
 * Keeps the records of chosen group members in a GroupMembers object and reads them again when the
 * group changes. Polling starts the reads, the holder keeps the outcome, and the shared cache
 * tells whether it still covers the wanted users. A reload goes through the same refresh as a
 * change does.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { groupChatMembersCache } from '@/im/session/caches/chatAccessCaches';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { watchGroupChanges } from '@/im/session/groups/watchGroupChanges';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { GroupMembers } from './access/GroupMembers';

export interface GroupMemberSnapshotView {
  readonly members: readonly ImGroupMember[];
  readonly loaded: boolean;
  readonly error: boolean;
  /** Nothing has changed since the service told of them. */
  readonly verified: boolean;
  readonly reload: () => Promise<void>;
}

/** The records of some members of a group, kept current while the calling screen is in front. */
export function useNativeImGroupMemberSnapshot(
  groupId: string,
  userIds: readonly string[],
): GroupMemberSnapshotView {
  const { scope, owner } = useGroupMembership(groupId);
  const holder = useScopedObject(owner, () => new GroupMembers(groupId, scope));
  const { members, loaded, error } = useSyncExternalStore(holder.subscribe, holder.getState);
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  // An invalidation of the cache makes this be asked again, so verified can turn false while the
  // holder's own state stays as it is. It is also read in each render.
  const areCovered = useSyncExternalStore(groupChatMembersCache.subscribeInvalidation, () =>
    holder.covers(userIds),
  );
  const isCurrent = useNativeImOperationScope(`group-chat-members:${groupId}`);
  // The key lists the owner and then the users: a and b end it in "a,b", b and a in "b,a", so a
  // new order counts as a new key.
  const refresh = useNativeLivePolling({
    roomId: groupId,
    scopeKey: [owner, ...userIds].join(),
    enabled: groupId !== '' && userIds.length > 0 && isConnected,
    intervalMs: null,
    operation: 'native_im_group_chat_members',
    load: (isValid) => holder.read(userIds, () => isValid() && isCurrent()),
  });
  useEffect(() => watchGroupChanges(scope, () => void refresh()), [scope, refresh]);

  return {
    members,
    loaded,
    error,
    verified: isConnected && areCovered,
    reload: () => {
      // The cached records are dropped first, so that the refresh doesn't begin with them still in
      // place.
      groupChatMembersCache.invalidate(scope);
      return refresh();
    },
  };
}
