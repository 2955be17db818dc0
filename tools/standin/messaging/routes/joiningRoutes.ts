/*
 * Covers the two ways into a group: asking to join, which a manager may have to decide, and being
 * invited, which the invited person accepts or declines. Steps that can change membership go
 * through GroupDesk, while waiting requests and invites are read from Admissions. Times are kept
 * as numbers and leave as ISO strings.
 */
import { choiceIn, type Fields, fieldsOf, textIn, wholeIn } from '../fields';
import type { Admissions, JoinRequest } from '../groups/Admissions';
import { describeShortly } from '../groups/describeGroup';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Groups } from '../groups/Groups';
import { describeJoinPreview } from '../groups/joinPreview';
import type { People } from '../people/People';
import type { Routes } from './route';

/** How people get into groups. */
export function createJoiningRoutes(
  people: People,
  groups: Groups,
  admissions: Admissions,
  desk: GroupDesk,
): Routes {
  const groupIn = (fields: Fields) => groups.get(textIn(fields, 'groupId'));
  // Accepting and declining read the id by the same rule: a whole number from 1 up to the largest
  // exact integer.
  const inviteIn = (fields: Fields) => wholeIn(fields, 'inviteId', 1, Number.MAX_SAFE_INTEGER);

  return {
    'GET /groups/*/join-preview': (person, _request, groupId = '') =>
      describeJoinPreview(groups.get(groupId), person, admissions),
    'POST /groups/join': (person, request) => {
      const group = groupIn(fieldsOf(request));
      // Joining comes before the description, so the reply shows the group as it is afterwards.
      // The status tells how the attempt ended, since joining may lead to a request instead of
      // membership.
      const status = desk.join(person, group);
      return { group: { id: group.id, ...describeShortly(group) }, status };
    },
    'GET /groups/join-requests': (person, request) => {
      const group = groups.get(request.query.get('groupId') ?? '');
      // The waiting list names other people, so the right to manage members is checked before it
      // is read.
      group.requireManager(person.userId, 'members');
      return { requests: admissions.waitingFor(group).map(describeRequest) };
    },
    'POST /groups/join-requests/decision': (person, request) => {
      const fields = fieldsOf(request);
      const action = choiceIn(fields, 'action', ['approve', 'reject']);
      // choiceIn has already narrowed the action to two values, so anything but approve is a
      // rejection here. The request id is passed on unread, and desk.decide has to find the
      // request and judge the person's right.
      desk.decide(person, fields.requestId, action === 'approve');
      return {};
    },
    'GET /groups/my-join-requests': (person) => ({
      requests: admissions.askedBy(person).map((request) => ({
        ...describeRequest(request),
        groupName: request.group.terms.name,
        joined: request.group.members.has(person.userId),
        status: request.status,
      })),
    }),
    'POST /groups/invite': (person, request) => {
      const fields = fieldsOf(request);
      const { inviteId } = desk.invite(
        person,
        groupIn(fields),
        people.get(textIn(fields, 'userId')),
      );
      return { inviteId };
    },
    'GET /groups/invites': (person) => ({
      invites: admissions.invitesOf(person).map(({ inviteId, group, inviter, createdAt }) => ({
        inviteId,
        groupId: group.id,
        groupName: group.terms.name,
        inviterUserId: inviter.userId,
        createdAt: new Date(createdAt).toISOString(),
      })),
    }),
    'POST /groups/invites/accept': (person, request) => {
      // Accepting goes through the desk because it can bring the person into the group. Declining,
      // below, only takes the invite out of Admissions.
      const inviteId = inviteIn(fieldsOf(request));
      return { inviteId, status: desk.accept(person, inviteId) };
    },
    'POST /groups/invites/decline': (person, request) => {
      const inviteId = inviteIn(fieldsOf(request));
      admissions.takeInvite(person, inviteId);
      return { inviteId };
    },
  };
}

/**
 * Shared by the manager's list and the asker's own. The own list adds joined, which is membership
 * at this moment, beside the request's status; the two can differ, for instance when someone was
 * approved and has since left.
 */
function describeRequest({ requestId, group, person, createdAt }: JoinRequest) {
  return {
    requestId,
    groupId: group.id,
    userId: person.userId,
    name: person.nickname,
    portraitUri: person.portraitUri,
    createdAt: new Date(createdAt).toISOString(),
  };
}
