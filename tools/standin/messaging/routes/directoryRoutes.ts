/*
 * Serves the search for people and groups, and a configured list of community groups that needs no
 * search. The search routes take their text from `soughtIn`, which also charges the quota, and cut
 * the matches to size before describing them. Groups are described for the person asking, as a
 * preview of joining.
 */
import { MARUDO_COMMUNITY_GROUP_IDS } from '@/config/messaging';
import type { StandinRequest } from '../../http';
import { countIn, noteIn, queryOf } from '../fields';
import type { Admissions } from '../groups/Admissions';
import type { Group } from '../groups/Group';
import type { Groups } from '../groups/Groups';
import { describeJoinPreview } from '../groups/joinPreview';
import { describePerson } from '../people/describePerson';
import type { People, Person } from '../people/People';
import type { SearchQuota } from '../people/SearchQuota';
import type { Routes } from './route';

const MOST_FOUND = 20;

/** How people find each other and groups. */
export function createDirectoryRoutes(
  people: People,
  groups: Groups,
  admissions: Admissions,
  quota: SearchQuota,
): Routes {
  /** Looking through everything is free. */
  const soughtIn = (person: Person, request: StandinRequest) => {
    const sought = noteIn(queryOf(request), 'q', 128).trim();
    // The text is already trimmed, so one of blanks alone costs nothing either.
    if (sought) quota.spend(person);
    return sought;
  };
  // The caller is dropped before the cut, so their own match does not take one of the 20 places.
  const findPeople = (person: Person, sought: string) =>
    people
      .search(sought)
      .filter((other) => other !== person)
      .slice(0, MOST_FOUND)
      .map(describePerson);

  const describe = (group: Group, person: Person) => describeJoinPreview(group, person, admissions);

  return {
    'GET /directory/users': (person, request) => ({
      users: findPeople(person, soughtIn(person, request)),
    }),
    'GET /directory/search': (person, request) => {
      // Read once for both searches, so the request is charged once, and before `remaining` is
      // asked, so the answer counts this search.
      const sought = soughtIn(person, request);
      const found = groups.search(sought).slice(0, MOST_FOUND);
      return {
        users: findPeople(person, sought),
        groups: found.map((group) => describe(group, person)),
        quota: { limit: quota.limit, remaining: quota.remaining(person) },
      };
    },
    'GET /directory/groups': (person, request) => {
      const query = queryOf(request);
      const page = countIn(query, 'page', 1, 1000);
      const pageSize = countIn(query, 'pageSize', MOST_FOUND, 50);
      // Each page is a search of its own, so turning pages with a search text spends quota again.
      const found = groups.search(soughtIn(person, request));
      // Pages start at 1: page 2 with 20 to a page takes places 20 to 39, and `hasMore` holds from
      // 41 matches on.
      const shown = found.slice((page - 1) * pageSize, page * pageSize);
      return {
        groups: shown.map((group) => describe(group, person)),
        page,
        hasMore: found.length > page * pageSize,
      };
    },
    'GET /directory/communities': (person) => ({
      groups: Object.values(MARUDO_COMMUNITY_GROUP_IDS)
        .map((id) => groups.get(id))
        .map((group) => describe(group, person)),
    }),
  };
}
