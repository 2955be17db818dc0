/*
 * Answers a phone's questions about its own account and about other people: what is open to it,
 * what it starts with, what waits for it, and profiles, handles and presence. The routes keep no
 * state themselves. They read and change the parts passed in, which other code can hold too, and
 * most handlers only gather and shape what those parts answer. Profile changes are written
 * straight to the person object.
 */
import { RETIRED_IM_USER_IDS } from '@/config/messaging';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Calls } from '../calls/Calls';
import { choiceIn, fieldsOf, queryOf, textIn, textsIn, wholeIn } from '../fields';
import type { GroupGovernance } from '../governance/GroupGovernance';
import type { Admissions } from '../groups/Admissions';
import { describeGroup } from '../groups/describeGroup';
import type { GroupContexts } from '../groups/GroupContexts';
import type { Groups } from '../groups/Groups';
import type { LiveInbox } from '../live/LiveInbox';
import type { MediaStore } from '../media/MediaStore';
import { hasMoney } from '../money/createMoney';
import type { Activation } from '../people/Activation';
import { describePerson } from '../people/describePerson';
import type { FriendApplications } from '../people/FriendApplications';
import type { People } from '../people/People';
import type { Presence } from '../people/Presence';
import type { Relationships } from '../people/Relationships';
import { keepFormFile } from './mediaRoutes';
import type { Routes } from './route';

type AccountParts = {
  conditions: Conditions;
  people: People;
  relationships: Relationships;
  applications: FriendApplications;
  activation: Activation;
  presence: Presence;
  groups: Groups;
  admissions: Admissions;
  contexts: GroupContexts;
  governance: GroupGovernance;
  liveInbox: LiveInbox;
  store: MediaStore;
  calls: Calls;
  /** Of what costs money. */
  offers: Record<string, boolean>;
};

/** What is open to a person. Each part of messaging that the stand-in learns opens its own. */
const CAPABILITIES = {
  wallet: false,
  redPackets: false,
  shop: false,
  paidInvitation: false,
  shopAppearance: false,
  security: true,
  rtc: true,
  live: false,
};

/** A person's own account, and what they may know of others. */
export function createAccountRoutes({
  conditions,
  people,
  relationships,
  applications,
  activation,
  presence,
  groups,
  admissions,
  contexts,
  governance,
  liveInbox,
  store,
  calls,
  offers,
}: AccountParts): Routes {
  // The parts are asked at each request, so a switch such as calls.isOffered works at once. In the
  // capabilities, later entries replace earlier ones, so offers can open what the defaults close,
  // and a version whose part isn't offered is left out instead of being false.
  return {
    'GET /capabilities': (_person, request) => ({
      ...CAPABILITIES,
      privateCalls: calls.isOffered,
      ...(hasMoney(request) && offers),
      ...(governance.isOffered && { governanceVersion: 1 }),
      ...(contexts.isOffered && { groupContextVersion: 1 }),
    }),
    'GET /social/activation': (person) => ({ activation: activation.describe(person) }),
    'GET /bootstrap': (person) => {
      // Comes before anything is gathered, so that a refusal thrown here leaves the phone without
      // groups or permissions.
      activation.admit(person);
      return {
        userId: person.userId,
        socialUid: person.socialUid,
        publicUid: person.publicUid,
        socialHandle: person.handle,
        groups: groups
          .listOf(person)
          .map((group) => describeGroup(group, person, conditions.now())),
        permissions: {
          isAdmin: false,
          liveEnabled: true,
          privateCallEnabled: calls.isOffered,
          privateChatEnabled: true,
        },
        retiredUserIds: RETIRED_IM_USER_IDS,
      };
    },
    'GET /unread-summary': (person) => {
      // Kept apart because it is counted twice, alone and within the connections: 1 request and 2
      // new followers give 3.
      const friendRequests = applications.waitingFor(person);
      // Only followers whom the person hasn't been shown yet, so the count falls once they are
      // noticed. Goes through all people, since followings are stored under the follower.
      const followers = people
        .list()
        .filter((other) => relationships.isNewFollower(person, other)).length;
      // Join requests count only in groups where the person may manage members. They are added up
      // by group, so somebody who waits in two groups counts twice.
      return {
        friendRequests,
        followers,
        connections: friendRequests + followers,
        live: liveInbox.unreadOf(person),
        groupInvites: admissions.invitesOf(person).length,
        groupJoinRequests: groups
          .listOf(person)
          .filter((group) => group.isManager(person.userId, 'members'))
          .flatMap((group) => admissions.waitingFor(group)).length,
      };
    },
    'POST /profiles': (_person, request) => {
      const userIds = textsIn(fieldsOf(request), 'userIds', 100);
      // Unknown ids are left out without an error, and an id asked for twice gives one profile.
      // The profiles come in the order of the people's list, not of the request, so callers must
      // match them by user id.
      const known = people.list().filter(({ userId }) => userIds.includes(userId));
      return {
        profiles: known.map((other) => ({ ...describePerson(other), canViewProfile: true })),
      };
    },
    'PUT /profile': (person, request) => {
      // Changes the shared person, so that later profiles and message senders show the new name.
      person.nickname = textIn(fieldsOf(request), 'nickname', 64).trim();
      return describePerson(person);
    },
    'POST /profile/avatar': (person, request) => {
      // The file is stored first, because the portrait's address is made from its id.
      const file = keepFormFile(store, person, request, 'image');
      person.portraitUri = store.addressOf(file.id, 'preview');
      return { portraitUri: person.portraitUri };
    },
    'PUT /social/handle': (person, request) => {
      const handle = textIn(fieldsOf(request), 'handle', 32);
      // The person's own handle doesn't count as taken, so sending it again succeeds. The
      // comparison is exact, so handles that differ only in case are different. The check comes
      // before the change, and a conflict leaves the old handle in place.
      if (people.list().some((other) => other !== person && other.handle === handle)) {
        throw new ApiRefusal(409, ApiCode.refused, 'The name is taken');
      }
      person.handle = handle;
      return describePerson(person);
    },
    'GET /social/qr-user': (_person, request) => {
      // Finds a person by the id that a scanned code holds and answers with ids only, without name
      // or portrait.
      const { userId, socialUid, publicUid } = people.getByPublicId(
        textIn(queryOf(request), 'uid'),
      );
      return { userId, socialUid, publicUid };
    },
    'PUT /presence': (person, request) => {
      const fields = fieldsOf(request);
      const state = choiceIn(fields, 'state', ['foreground', 'background']);
      // The time at which the phone saw the change, by the phone's own report; it is passed on
      // beside the state.
      const observedAt = wholeIn(fields, 'observedAt', 1, Number.MAX_SAFE_INTEGER);
      presence.report(person, state === 'foreground', observedAt);
      return { serverNow: new Date(conditions.now()).toISOString() };
    },
  };
}
