/*
 * Maps a group's announcement endpoints onto one shared `Announcements` store. Writes go through
 * `change`, which finds the group, checks the caller, runs the edit and then has the desk announce
 * the group. The read skips that path and asks the store what this person may be shown.
 * Announcements leave in the shape `describe` gives them, while reordering and removing answer
 * with an empty object.
 */
import { fieldsOf, textIn } from '../fields';
import type { Announcement, Announcements } from '../groups/Announcements';
import type { Group } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Groups } from '../groups/Groups';
import type { Person } from '../people/People';
import type { Routes } from './route';

/** What a group's managers tell its members. */
export function createAnnouncementRoutes(
  groups: Groups,
  desk: GroupDesk,
  announcements: Announcements,
): Routes {
  const change = <Result>(person: Person, groupId: string, act: (group: Group) => Result) => {
    const group = groups.get(groupId);
    // Comes before `act`, so a refusal thrown here leaves the announcements as they were and
    // nobody is told.
    group.requireManager(person.userId, 'content');
    const result = act(group);
    // Follows the edit: if `act` throws, nothing is announced, and otherwise the change is already
    // made when the news goes out.
    desk.announce(group, ['announcements']);
    return result;
  };

  return {
    'GET /groups/announcements': (person, { query }) => {
      const group = groups.get(query.get('groupId') ?? '');
      const shown = announcements.shownTo(group, person);
      return { announcements: shown.map((item) => describe(group, item)) };
    },
    'POST /groups/announcements': (person, request) => {
      const fields = fieldsOf(request);
      return change(person, textIn(fields, 'groupId'), (group) =>
        describe(group, announcements.add(group, fields)),
      );
    },
    'PUT /groups/announcements/order': (person, request) => {
      const fields = fieldsOf(request);
      return change(person, textIn(fields, 'groupId'), (group) => {
        announcements.reorder(group, fields.orderedIds);
        return {};
      });
    },
    'PUT /groups/announcements/*': (person, request, id = '') => {
      const fields = fieldsOf(request);
      return change(person, textIn(fields, 'groupId'), (group) =>
        describe(group, announcements.change(group, id, fields)),
      );
    },
    'DELETE /groups/announcements/*': (person, { query }, id = '') =>
      change(person, query.get('groupId') ?? '', (group) => {
        announcements.remove(group, id);
        return {};
      }),
  };
}

function describe({ id }: Group, announcement: Announcement) {
  // The announcement is spread last, so a `groupId` of its own would win over the group's.
  return { groupId: id, ...announcement };
}
