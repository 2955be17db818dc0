/*
 * Shows a group to somebody who looks at it from outside and names how that person stands towards
 * it. The short view is widened by a join status, and the id of an invite goes along only when
 * that status is invited.
 */
import type { Person } from '../people/People';
import type { Admissions } from './Admissions';
import { describeShortly } from './describeGroup';
import type { Group } from './Group';

/** A group for whoever looks at it from outside, and how that person would get in. */
export function describeJoinPreview(group: Group, person: Person, admissions: Admissions) {
  const invite = admissions.invitesOf(person).find((each) => each.group === group);
  const joinStatus = joinStatusOf(group, person, admissions, invite !== undefined);
  return {
    groupId: group.id,
    ...describeShortly(group),
    official: group.terms.official,
    joinStatus,
    ...(joinStatus === 'invited' && { inviteId: invite?.inviteId }),
  };
}

/**
 * The first match wins: somebody invited who has also asked to join is shown as pending, and so
 * gets no inviteId.
 */
function joinStatusOf(group: Group, person: Person, admissions: Admissions, isInvited: boolean) {
  if (group.members.has(person.userId)) return 'joined';
  if (admissions.isHeld(group, person)) return 'syncing';
  if (admissions.waitingFor(group).some((request) => request.person === person)) return 'pending';
  if (isInvited) return 'invited';
  return group.terms.joinPolicy === 'invite' ? 'invite_required' : 'available';
}
