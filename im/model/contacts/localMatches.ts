import { isText } from '../recordShape';
import { messageSearchMatches } from './messageSearch';
import {
  type MessageSearchGroup,
  type MessageSearchUser,
  toJoinedSearchGroup,
} from './searchRecords';

type Remarks = ReadonlyMap<string, string>;
type GroupFields = Parameters<typeof toJoinedSearchGroup>[0];

/** Of the people whom the phone knows; the user's own name for somebody counts, too. */
export function findLocalUsers(
  query: string,
  users: readonly MessageSearchUser[],
  remarks: Remarks,
  ownUserId: string,
): readonly MessageSearchUser[] {
  return users.filter(
    ({ userId, nickname, name, socialUid, address }) =>
      userId !== ownUserId &&
      messageSearchMatches(query, remarks.get(userId), nickname, name, socialUid, address),
  );
}

/** Of the user's own groups. */
export function findLocalGroups(
  query: string,
  groups: readonly GroupFields[],
): readonly MessageSearchGroup[] {
  return groups
    .filter(({ id, remark, name, groupNo }) =>
      messageSearchMatches(query, ...[remark, name, groupNo, id].filter(isText)),
    )
    .map(toJoinedSearchGroup);
}

/** Those whom the user's own name for them tells. */
export function findRemarkedUsers(query: string, remarks: Remarks): readonly string[] {
  const found = [...remarks].filter(([, remark]) => messageSearchMatches(query, remark));
  return found.map(([userId]) => userId);
}
