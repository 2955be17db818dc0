/*
 * Serves the listing, founding, changing and leaving of groups and the management of their
 * members. Handlers turn fields into groups and people, then either change the group directly
 * after a manager check or pass the acting person to GroupDesk, which gets the group and member
 * along with it. Direct changes of a group end with desk.announce, and descriptions are made for
 * the person who asks. Creation goes through RepeatedRequests under the caller's request id.
 */
import type { Conditions } from '../../conditions';
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import {
  choiceIn,
  type Fields,
  fieldsOf,
  flagIn,
  noteIn,
  textIn,
  textsIn,
  wholeIn,
} from '../fields';
import { describeGroup } from '../groups/describeGroup';
import { GROUP_CAPABILITIES, type Group, type GroupTerms } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Groups } from '../groups/Groups';
import { readMembers } from '../groups/memberPages';
import type { MediaStore } from '../media/MediaStore';
import type { People, Person } from '../people/People';
import type { RepeatedRequests } from '../RepeatedRequests';
import { keepFormFile } from './mediaRoutes';
import type { Routes } from './route';

type GroupParts = {
  conditions: Conditions;
  people: People;
  groups: Groups;
  desk: GroupDesk;
  store: MediaStore;
  repeated: RepeatedRequests;
};

/**
 * Ownership is not among the roles that can be given here, so this path cannot hand a group over.
 */
const ROLES = ['admin', 'member'] as const;

/** Groups and their members. */
export function createGroupRoutes(parts: GroupParts): Routes {
  const { conditions, people, groups, desk, store, repeated } = parts;
  const groupIn = (fields: Fields) => groups.get(textIn(fields, 'groupId'));
  const personIn = (fields: Fields) => people.get(textIn(fields, 'userId'));
  const describe = (group: Group, person: Person) => describeGroup(group, person, conditions.now());

  /** A change of one member by another. */
  const memberRoute =
    (act: (manager: Person, group: Group, member: Person, fields: Fields) => void) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      act(person, groupIn(fields), personIn(fields), fields);
      return {};
    };

  return {
    'GET /groups': (person) => ({
      groups: groups.listOf(person).map((group) => describe(group, person)),
    }),
    'POST /groups': (person, request) => {
      const fields = fieldsOf(request);
      const terms = readTerms(fields);
      // Official groups are refused before repeated.once, so a refused request never gets as far
      // as using its request id.
      if (terms.official)
        throw new ApiRefusal(403, ApiCode.permission, 'Only the service does that');
      const group = repeated.once(person, textIn(fields, 'requestId'), () =>
        groups.create(person, terms),
      );
      return { group: describe(group, person) };
    },
    'PUT /groups': (person, request) => {
      const fields = fieldsOf(request);
      const group = groupIn(fields);
      group.requireManager(person.userId, 'profile');
      const { official, readOnly } = group.terms;
      // The present official and readOnly values are spread last and win over the body: official
      // true sent for an ordinary group stays false. The terms are read completely before they are
      // assigned, so a field that is refused leaves the old ones whole.
      Object.assign(group.terms, readTerms({ ...fields, official, readOnly }));
      group.announcement = noteIn(fields, 'announcement');
      group.portraitUri = noteIn(fields, 'portraitUri');
      desk.announce(group, ['info']);
      return describe(group, person);
    },
    'POST /groups/leave': (person, request) => {
      desk.leave(person, groupIn(fieldsOf(request)));
      return {};
    },
    'POST /groups/dismiss': (person, request) => {
      desk.dismiss(person, groupIn(fieldsOf(request)));
      return {};
    },
    'POST /groups/kick': memberRoute((manager, group, member) => desk.kick(manager, group, member)),
    'POST /groups/*/icon': (person, request, groupId = '') => {
      const group = groups.get(groupId);
      group.requireManager(person.userId, 'profile');
      // The file is stored only after the manager check, so a refused caller leaves nothing in the
      // store.
      const file = keepFormFile(store, person, request, 'image');
      group.portraitUri = store.addressOf(file.id, 'preview');
      desk.announce(group, ['info']);
      return { portraitUri: group.portraitUri };
    },
    'POST /group-members': (person, request) => {
      const fields = fieldsOf(request);
      const group = groupIn(fields);
      group.requireMember(person.userId);
      return readMembers(group, fields, conditions.now());
    },
    'PUT /group-members/role': memberRoute((owner, group, member, fields) => {
      // Leaving the list out grants every capability. A list that is sent is taken as it stands,
      // may be no longer than the known set, and must hold known names only.
      const capabilities =
        fields.managementCapabilities === undefined
          ? GROUP_CAPABILITIES
          : textsIn(fields, 'managementCapabilities', GROUP_CAPABILITIES.length);
      if (!capabilities.every((item) => GROUP_CAPABILITIES.includes(item))) {
        throw invalidRequest('Unknown capability');
      }
      desk.setRole(owner, group, member, choiceIn(fields, 'role', ROLES), capabilities);
    }),
    'PUT /group-members/mute': memberRoute((manager, group, member, fields) => {
      const minutes = wholeIn(fields, 'minutes', 0, 43_200);
      // Zero minutes means a mute without end, while 30 minutes end 1,800,000 ms from now. With
      // muted false the end becomes 0 whatever the minutes say. The upper limit of 43,200 minutes
      // is 30 days.
      const until = minutes ? conditions.now() + minutes * 60_000 : Infinity;
      desk.mute(manager, group, member, flagIn(fields, 'muted') ? until : 0);
    }),
  };
}

/**
 * Creating and changing a group share these rules. The name is trimmed after its length is
 * checked, so spaces around it count towards the 64.
 */
function readTerms(fields: Fields): GroupTerms {
  return {
    name: textIn(fields, 'name', 64).trim(),
    official: flagIn(fields, 'official'),
    readOnly: flagIn(fields, 'readOnly'),
    visibility: choiceIn(fields, 'visibility', ['private', 'public']),
    joinPolicy: choiceIn(fields, 'joinPolicy', ['invite', 'approval', 'open']),
  };
}
