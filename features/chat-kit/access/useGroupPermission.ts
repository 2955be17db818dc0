/*
 * Turns what is known of a group, together with the member's own record, into what the user may do
 * there now. A GroupPermission, held for the membership's owner, keeps the state; the hook
 * subscribes to it and derives the access again on each render. News of the context or of group
 * data makes it look again, while a watched change or a reached moment also starts a refresh
 * through the polling hook.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { subscribeNativeImGroupContext } from '@/im/session/groups/groupContext';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { subscribeGroupData } from '@/im/session/groups/groupRevisions';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { watchGroupChanges } from '@/im/session/groups/watchGroupChanges';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { decideGroupAccess } from './decideGroupAccess';
import { GroupPermission } from './GroupPermission';
import { useMoment } from './useMoment';

/** The service's clock may be a little behind. */
const MARGIN_MS = 25;

/** What the group allows the user now; `member` is their own record. An empty id is no group. */
export function useGroupPermission(groupId: string, member: ImGroupMember | undefined) {
  const { userId, scope, owner } = useGroupMembership(groupId);
  const permission = useScopedObject(owner, () => new GroupPermission(groupId, scope));
  const state = useSyncExternalStore(permission.subscribe, permission.getState);
  const isCurrent = useNativeImOperationScope(`group-chat-info:${groupId}`);
  const refresh = useNativeLivePolling({
    roomId: groupId,
    scopeKey: owner,
    enabled: groupId !== '' && userId !== '',
    intervalMs: null,
    operation: 'native_im_group_chat_info',
    retryOnFailure: (error) => groupMemberReadFailure(error) === 'retry',
    // The check handed to the read holds only while both the polling run and the screen's
    // operation scope do.
    load: (isValid) => permission.read(() => isValid() && isCurrent()),
  });
  useEffect(() => {
    const stops = [
      subscribeNativeImGroupContext((changed) => {
        // The listener is told which scope has changed, so news of other scopes is passed over.
        if (changed === scope) permission.look();
      }),
      subscribeGroupData(scope, () => permission.look()),
      watchGroupChanges(scope, () => void refresh()),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [permission, scope, refresh]);

  const access = decideGroupAccess(state, member);
  const { nextChangeAt } = access;
  const isWatched = useNativeImSceneFocus() && nextChangeAt !== undefined;
  // Without focus or a coming change the moment is undefined and no timer is set. A change at
  // 10000 is acted on at 10025: first the held state is doubted, then a new one is fetched.
  useMoment(isWatched ? nextChangeAt + MARGIN_MS : undefined, () => {
    permission.doubt();
    void refresh();
  });

  return {
    ...access,
    info: state.info,
    group: state.context?.data.group,
    reload: () => {
      permission.forget();
      return refresh();
    },
  };
}
