/*
 * Joins a snapshot of two members, the user and the target, with what the user may do about the
 * target. A change goes from update, which lets one run at a time, to changeGroupMember, which
 * checks the rights again; then the membership is invalidated and the snapshot reloaded. A failed
 * change reaches the caller as false and, while the page is still current, sets an error key.
 */
import { useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { groupProfileMemberPermissions } from '@/im/model/groups/memberPermissions';
import { isMarudoOfficialCommunityGroup } from '@/im/model/sendPolicy';
import { invalidateGroupMembership } from '@/im/session/groups/groupChanges';
import {
  getGroupMembershipRevision,
  subscribeGroupMembership,
} from '@/im/session/groups/groupRevisions';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImFocusedOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useNativeImGroupMemberSnapshot } from '../../chat-kit/useNativeImGroupMemberSnapshot';
import { changeGroupMember } from './changeGroupMember';
import type { GroupMemberActionRequest } from './groupMemberAction';
import type { MemberModeration } from './memberModeration';

interface GroupProfile extends MemberModeration {
  /** Mining is the business of two official groups only. */
  readonly canFreezeMining: boolean;
}

/** Somebody as a member of a group, and what the user may do about them there. */
export function useNativeImGroupProfile(groupId: string, targetUserId: string): GroupProfile {
  const { userId, scope, owner } = useGroupMembership(groupId);
  const group = useNativeImSelector(({ groups }) => groups.find(({ id }) => id === groupId));
  const isPlatformAdmin = useNativeImSelector(
    ({ payload }) => payload?.permissions.isAdmin === true,
  );
  const { isCurrent, isActive } = useNativeImFocusedOperationScope(
    `group-profile:${groupId}:${targetUserId}`,
  );
  const revision = useSyncExternalStore(
    (listener) => subscribeGroupMembership(scope, listener),
    () => getGroupMembershipRevision(scope),
  );
  // On the user's own profile both ids are the same and the Set leaves one; an empty id is not
  // asked for.
  const userIds = [...new Set([userId, targetUserId])].filter((id) => id !== '');
  const snapshot = useNativeImGroupMemberSnapshot(groupId, userIds);
  // Kept apart from the snapshot's own error and shown in preference to it. Focus, a reload and
  // the next change clear it.
  const [hasFailed, setFailed] = useScopedState(owner, false);
  const { isRunning, isBusy, runAlone } = useRunAlone();
  useNativeImSceneFocusEffect(() => setFailed(false));

  const { members, verified } = snapshot;
  const viewer = members.find((member) => member.userId === userId);
  const target = members.find((member) => member.userId === targetUserId);
  // The target is given out only while the group is known and the user's own record is in the
  // snapshot.
  const member = group && viewer ? target : undefined;
  // Unverified members may already be shown, but rights are worked out without them.
  const { canMute, canKick } = groupProfileMemberPermissions({
    group,
    members: verified ? members : [],
    currentUserId: userId,
    targetUserId,
    isPlatformAdmin,
  });
  // An owner needs no capability; an admin needs "members", and a missing list counts as not
  // having it.
  const runsMembers =
    viewer?.role === 'owner' ||
    (viewer?.role === 'admin' && viewer.adminCapabilities?.includes('members') === true);

  // revision is that of the render in which the change was asked for, so a membership that has
  // moved on since then makes this throw.
  const requireCurrent = () => {
    if (!isActive() || getGroupMembershipRevision(scope) !== revision) {
      throw new Error('Stale group profile');
    }
  };
  const change = async (request: GroupMemberActionRequest, minutes: number) => {
    if (!group) return false;
    setFailed(false);
    try {
      const asked = { group, userId, isPlatformAdmin };
      await changeGroupMember(asked, request, minutes, { requireCurrent });
      // The change is made by now, but its page is no longer current, so neither a reload nor a
      // success is reported for it.
      if (!isCurrent()) return false;
      invalidateGroupMembership(scope);
      await snapshot.reload();
      // Asked once more, since the page may have been left during the reload.
      return isCurrent();
    } catch (error) {
      // A failure that arrives after the page was left is neither logged nor shown.
      if (!isCurrent()) return false;
      captureError(error, { operation: 'native_im_group_profile_action' });
      setFailed(true);
      return false;
    }
  };
  return {
    member,
    canMute,
    canKick,
    canFreezeMining:
      verified &&
      member !== undefined &&
      userId !== targetUserId &&
      isMarudoOfficialCommunityGroup(groupId) &&
      runsMembers,
    busy: isRunning,
    error: hasFailed
      ? 'social.groupMemberActionFailed'
      : snapshot.error
        ? 'social.groupMemberStatusFailed'
        : undefined,
    reload: () => {
      setFailed(false);
      void snapshot.reload();
    },
    update: async (request, minutes = 0) => {
      // "role" is turned away because changeGroupMember would take it for a mute.
      const isOfTarget = request.member.userId === targetUserId && request.action !== 'role';
      if (!isOfTarget || !isActive() || isBusy()) return false;
      return (await runAlone(() => change(request, minutes))) === true;
    },
  };
}
