/*
 * Carries out one mute, unmute or removal in a group, after asking the service anew for the
 * records of the user and the target. Rights and mute state are judged by that answer and not by
 * what the page showed, and a mismatch is thrown as an error before the changing request goes out.
 */
import {
  effectiveGroupMemberMute,
  groupProfileMemberPermissions,
} from '@/im/model/groups/memberPermissions';
import { NATIVE_IM_MEMBER_MUTE_MINUTES } from '@/im/model/memberPermissions';
import {
  type ImGroupRecord,
  kickImGroupMember,
  updateImGroupMemberMute,
} from '@/im/requests/groups/groups';
import { listImSelectedGroupMembers } from '@/im/requests/groups/members';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import type { GroupMemberActionRequest } from './groupMemberAction';

interface GroupViewer {
  readonly group: ImGroupRecord;
  readonly userId: string;
  readonly isPlatformAdmin: boolean;
}

/** Mutes, unmutes or removes somebody, if the service still tells that the user may. */
export async function changeGroupMember(
  { group, userId, isPlatformAdmin }: GroupViewer,
  { action, member }: GroupMemberActionRequest,
  minutes: number,
  scope: ImRequestScope,
): Promise<void> {
  const { userId: targetUserId } = member;
  const records = await listImSelectedGroupMembers(group.id, [userId, targetUserId], scope);
  const members = records.map((record) => effectiveGroupMemberMute(record, clock.now()));
  const target = members.find((one) => one.userId === targetUserId);
  const viewer = { group, members, currentUserId: userId, targetUserId, isPlatformAdmin };
  const { canKick, canMute } = groupProfileMemberPermissions(viewer);
  // Whatever isn't "kick" is treated as a mute from here on, so callers must keep "role" requests
  // out.
  if (!target || !(action === 'kick' ? canKick : canMute)) {
    throw new Error('Group member permission changed');
  }
  if (action === 'kick') {
    await kickImGroupMember(group.id, targetUserId, scope);
    return;
  }
  const isMuted = target.muted === true;
  // The direction follows the service's state. Without this check a tap meant to mute would free
  // somebody whom another admin has muted in the meantime.
  if (isMuted !== (member.muted === true)) throw new Error('Group member mute state changed');
  if (!isMuted && !isMuteDuration(minutes)) throw new Error('Invalid mute duration');
  // Unmuting sends 0 whatever length was passed.
  await updateImGroupMemberMute(group.id, targetUserId, !isMuted, isMuted ? 0 : minutes, scope);
}

export function isMuteDuration(minutes: number): boolean {
  return NATIVE_IM_MEMBER_MUTE_MINUTES.some((offered) => offered === minutes);
}
