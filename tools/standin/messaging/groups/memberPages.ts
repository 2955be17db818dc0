/*
 * Picks members of a group by the mode of the request and passes them through describeMember. Each
 * mode reads just the fields that it needs, and all of them choose from one list in the order of
 * group.members.
 */
import { choiceIn, type Fields, noteIn, textIn, textsIn, wholeIn } from '../fields';
import { describeMember } from './describeMember';
import type { Group, GroupMember } from './Group';

const MODES = ['page', 'cursor', 'selected', 'managers'] as const;
const MOST_FOUND = 5;

/** The members of a group, in the four ways in which they are asked for. */
export function readMembers(group: Group, fields: Fields, now: number) {
  const all = [...group.members.values()];
  const describe = (members: GroupMember[]) => members.map((member) => describeMember(member, now));
  switch (choiceIn(fields, 'mode', MODES)) {
    case 'managers':
      return { members: describe(all.filter(({ role }) => role !== 'member')) };
    case 'selected': {
      // Ids of people who aren't members are passed over, and the answer keeps the group's order,
      // not that of userIds.
      const userIds = textsIn(fields, 'userIds', 100);
      return { members: describe(all.filter(({ person }) => userIds.includes(person.userId))) };
    }
    case 'page': {
      const query = noteIn(fields, 'query').toLowerCase();
      // A search allows at most 5 to a page, a plain listing 50.
      const pageSize = wholeIn(fields, 'pageSize', 1, query ? MOST_FOUND : 50);
      const page = wholeIn(fields, 'page', 1, 1000);
      const found = all.filter(({ person }) => person.nickname.toLowerCase().includes(query));
      const members = describe(found.slice((page - 1) * pageSize, page * pageSize));
      return { members, page, pageSize, hasMore: found.length > page * pageSize };
    }
    case 'cursor': {
      const pageSize = wholeIn(fields, 'pageSize', 1, 50);
      const start = fields.cursor === undefined ? 0 : Number(textIn(fields, 'cursor', 2048));
      // The cursor is the index of the next member, as text. With 120 members and a pageSize of
      // 50, start 50 gives end 100 and nextCursor '100'; from there end is 150 and no cursor
      // follows.
      const end = wholeIn({ start }, 'start', 0, all.length) + pageSize;
      const hasMore = all.length > end;
      const members = describe(all.slice(start, end));
      return { members, pageSize, hasMore, ...(hasMore && { nextCursor: String(end) }) };
    }
  }
}
