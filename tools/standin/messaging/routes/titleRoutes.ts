/*
 * Answers the calls about a group's catalog of titles and about which members hold them. Changes
 * to the catalog run through `change`, which checks for the owner, lets the given function alter
 * the group, renumbers the titles, announces them and answers with the new catalog. Members hold
 * the same title objects as the catalog, so a new name or color reaches them without further work,
 * while a deleted title has to be taken from each of them.
 */
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, fieldsOf, textIn, textsIn } from '../fields';
import type { Group, GroupTitle } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import type { Routes } from './route';

const COLORS = ['slate', 'blue', 'green', 'amber', 'rose', 'violet'] as const;
const MOST_TITLES = 32;
/**
 * Both enforced when titles are assigned and told to clients as `maxAssigned`.
 */
const MOST_ASSIGNED = 3;
const MOST_SHOWN = 2;

/** The titles that a group gives its members. */
export function createTitleRoutes(groups: Groups, people: People, desk: GroupDesk): Routes {
  /** Only the owner decides which there are. */
  const change = (person: Person, groupId: string, act: (group: Group) => void) => {
    // An `act` that throws ends the call before renumbering and announcing, so it should make its
    // checks before it alters the group.
    const group = groups.get(groupId);
    if (group.requireMember(person.userId).role !== 'owner') throw refuse('Only the owner does');
    act(group);
    // The place in the list is the order. After the middle one of three titles is deleted, the
    // numbers 0 and 2 become 0 and 1.
    for (const [index, title] of group.titles.entries()) title.sortOrder = index;
    desk.announceTitles(group);
    return describeCatalog(group, person);
  };

  return {
    'GET /groups/*/titles': (person, _request, groupId = '') =>
      describeCatalog(groups.get(groupId), person),
    'POST /groups/*/titles': (person, request, groupId = '') =>
      change(person, groupId, (group) => {
        const fields = fieldsOf(request);
        const titleId = textIn(fields, 'titleId', 32);
        const look = readLook(fields);
        const known = group.titles.find((title) => title.titleId === titleId);
        // The limit holds for new titles only; a full catalog of 32 can still have its titles
        // edited through this route.
        if (!known && group.titles.length === MOST_TITLES) throw refuse('Too many titles');
        // Changed in place, because members point to this very object; a new object would leave
        // them with the old look.
        if (known) Object.assign(known, look);
        else group.titles.push({ titleId, ...look, sortOrder: group.titles.length });
      }),
    'PUT /groups/*/titles/order': (person, request, groupId = '') =>
      change(person, groupId, (group) => {
        const ordered = titlesIn(group, fieldsOf(request), MOST_TITLES);
        // Repeated ids are already dropped and each id is known to exist, so an equal count proves
        // that every title is named exactly once. For titles a, b and c, the ids a, a, b give two
        // and are refused.
        if (ordered.length !== group.titles.length) throw invalidRequest('Titles are missing');
        group.titles = ordered;
      }),
    'PUT /groups/*/titles/*': (person, request, groupId = '', titleId = '') =>
      change(person, groupId, (group) => {
        Object.assign(requireTitle(group, titleId), readLook(fieldsOf(request)));
      }),
    'DELETE /groups/*/titles/*': (person, _request, groupId = '', titleId = '') =>
      change(person, groupId, (group) => {
        const removed = requireTitle(group, titleId);
        group.titles = group.titles.filter((title) => title !== removed);
        // Titles are matched by object and not by id, which works because assigning takes the
        // objects from the catalog.
        for (const member of group.members.values()) {
          member.titles = member.titles.filter((title) => title !== removed);
        }
      }),
    'PUT /groups/*/members/*/titles': (person, request, groupId = '', userId = '') => {
      const group = groups.get(groupId);
      const { role } = group.requireManager(person.userId, 'members');
      const member = group.requireMember(people.get(userId).userId);
      // Other managers may assign titles, even to themselves, but the owner's titles are left to
      // the owner.
      if (role !== 'owner' && member.role === 'owner') throw refuse('Not for the owner');
      // The given titles replace the old ones and aren't added to them, so the caller must send
      // the full set.
      member.titles = titlesIn(group, fieldsOf(request), MOST_ASSIGNED);
      desk.announceTitles(group);
      return { userId, catalogTitles: member.titles };
    },
  };
}

function describeCatalog(group: Group, { userId }: Person) {
  return {
    groupId: group.id,
    canManage: group.requireMember(userId).role === 'owner',
    canAssign: group.isManager(userId, 'members'),
    maxAssigned: MOST_ASSIGNED,
    maxDisplayed: MOST_SHOWN,
    titles: group.titles,
  };
}

function readLook(fields: Fields): Pick<GroupTitle, 'name' | 'color'> {
  return { name: textIn(fields, 'name', 16), color: choiceIn(fields, 'color', COLORS) };
}

function titlesIn(group: Group, fields: Fields, most: number): GroupTitle[] {
  // The set keeps the first place of each id, so the order given by the caller survives: b, a, b
  // becomes b, a. An unknown id fails the whole list.
  const titleIds = new Set(textsIn(fields, 'titleIds', most));
  return [...titleIds].map((titleId) => requireTitle(group, titleId));
}

function requireTitle(group: Group, titleId: string): GroupTitle {
  const title = group.titles.find((each) => each.titleId === titleId);
  if (!title) throw new ApiRefusal(404, ApiCode.missing, 'No such title');
  return title;
}

function refuse(reason: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, reason);
}
