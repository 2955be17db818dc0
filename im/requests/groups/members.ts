/*
 * Reads the members of a group by page, by cursor, by topic, by chosen ids or by their part in
 * running it. The readers check their input before sending, so that a bad size or id costs no
 * request, and then check that the answer fits what was asked. Those that take a scope first bring
 * it into one shape and ask whether it is still current. Both cursor readers share one rule for
 * going on, which keeps a caller from being sent round in circles.
 */
import { GENERAL_TOPIC } from '../../model/groups/groupTopics';
import { isFlag, isOptional } from '../../model/recordShape';
import { toRecord } from '../answers';
import { imRequest } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';
import { isGroupManagementDirectoryMember } from './managementCapabilities';
import {
  type ImGroupMember,
  isMemberCursor,
  requireGroupId,
  requirePageSize,
  validateMembers,
} from './memberRecords';

const PATH = `${IM_ROOT}/group-members`;
const PAGE_SIZE = 30;
const SEARCH_PAGE_SIZE = 5;
const MAX_PAGE = 1000;
const MAX_SELECTED = 100;
const MAX_MANAGERS = 100;

/** Whoever only wants to cancel may hand over the signal alone. */
export type MemberReadScope = AbortSignal | (Partial<ImRequestScope> & { readonly view?: string });

/**
 * `pageSize` is the size really asked for, which a search may make smaller than the caller's.
 */
export interface ImGroupMemberPage {
  readonly members: readonly ImGroupMember[];
  readonly page: number;
  readonly pageSize: number;
  readonly hasMore: boolean;
}

export interface ImGroupMemberCursorPage {
  readonly members: readonly ImGroupMember[];
  readonly pageSize: number;
  readonly hasMore: boolean;
  /** Set when there are more. */
  readonly nextCursor?: string;
}

export async function listImGroupMemberPage(
  groupId: string,
  page: number,
  pageSize = PAGE_SIZE,
  query = '',
  scopeOrSignal?: MemberReadScope,
): Promise<ImGroupMemberPage> {
  const scope = toScope(scopeOrSignal);
  // Comes before the other checks, so an outdated scope is reported ahead of bad input. The
  // function is async, so a throw here becomes a rejected promise.
  scope.requireCurrent();
  requireGroupId(groupId);
  requirePageSize(pageSize);
  if (!Number.isSafeInteger(page) || page < 1 || page > MAX_PAGE) {
    throw new Error('Group member offset exceeds request budget');
  }
  const sought = query.trim();
  // A search lowers 30 to 5 but leaves 3 as it is. A query of nothing but spaces is no search and
  // keeps the full size.
  const size = sought ? Math.min(pageSize, SEARCH_PAGE_SIZE) : pageSize;
  const json = { groupId, mode: 'page', page, pageSize: size, query: sought || undefined };
  const answer = toRecord(await scopedImRequest(scope, PATH, { method: 'POST', json }));

  const members = validateMembers(answer.members, size);
  // Compared with the lowered size: the service must repeat 5, not the caller's 30.
  const isAsked = answer.page === page && answer.pageSize === size;
  if (!isAsked || !isOptional(isFlag)(answer.hasMore)) {
    throw new Error('Bounded group member pagination is unavailable');
  }
  // A missing `hasMore` passes the check above and counts as the last page.
  return { members, page, pageSize: size, hasMore: answer.hasMore === true };
}

export async function listImGroupMemberCursorPage(
  groupId: string,
  cursor?: string,
  pageSize = PAGE_SIZE,
  scopeOrSignal?: MemberReadScope,
): Promise<ImGroupMemberCursorPage> {
  const scope = toScope(scopeOrSignal);
  scope.requireCurrent();
  requireGroupId(groupId);
  requirePageSize(pageSize);
  // Undefined asks for the first page. An empty string is refused, so it can't quietly start the
  // list over.
  if (cursor !== undefined && !isMemberCursor(cursor))
    throw new Error('Invalid group member cursor');
  const json = { groupId, mode: 'cursor', pageSize, cursor, view: scope.view || undefined };
  const answer = toRecord(await scopedImRequest(scope, PATH, { method: 'POST', json }));

  const members = validateMembers(answer.members, pageSize);
  const next = readNextCursor(answer, cursor);
  // `next` is undefined when the answer promises more but gives no usable new cursor; that fails
  // the page instead of ending the list early.
  if (answer.pageSize !== pageSize || !isOptional(isFlag)(answer.hasMore) || !next) {
    throw new Error('Invalid group member cursor response');
  }
  return { members, pageSize, ...next };
}

/** The members of one topic; those of the general one are the group's. */
export async function listImGroupTopicMemberPage(
  groupId: string,
  topicId: string,
  cursor?: string,
  options: Partial<ImRequestScope> & { readonly view?: string; readonly query?: string } = {},
  pageSize = PAGE_SIZE,
): Promise<ImGroupMemberCursorPage> {
  const scope = toScope(options);
  scope.requireCurrent();
  requireGroupId(groupId);
  requirePageSize(pageSize);
  // The general topic is refused here; its members have to be read with the group's own functions.
  const isTopic = topicId.trim() !== '' && topicId !== GENERAL_TOPIC;
  if (!isTopic || (cursor !== undefined && !isMemberCursor(cursor))) {
    throw new Error('Invalid channel member scope');
  }
  const { view, query } = options;
  // Empty values are left out, so the query string holds no blank `cursor`, `view` or `query`.
  const searchParams = {
    limit: String(pageSize),
    ...(cursor && { cursor }),
    ...(view && { view }),
    ...(query && { query }),
  };
  const path = `${IM_ROOT}/groups/${encodeURIComponent(groupId)}/topics/${encodeURIComponent(topicId)}`;
  const answer = toRecord(await scopedImRequest(scope, `${path}/members`, { searchParams }));

  const members = validateMembers(answer.members, pageSize);
  const next = readNextCursor(answer, cursor);
  const isAsked =
    answer.groupId === groupId && answer.topicId === topicId && answer.pageSize === pageSize;
  // Stricter than the group's pages: `hasMore` must be present, and each member must say whether
  // the profile may be viewed.
  const isComplete =
    typeof answer.hasMore === 'boolean' &&
    members.every(({ canViewProfile }) => typeof canViewProfile === 'boolean');
  if (!isAsked || !isComplete || !next) throw new Error('Invalid channel member response');
  return { members, pageSize, ...next };
}

/** Those of the people who are members. */
export async function listImSelectedGroupMembers(
  groupId: string,
  userIds: readonly string[],
  scopeOrSignal?: MemberReadScope,
): Promise<readonly ImGroupMember[]> {
  const scope = toScope(scopeOrSignal);
  scope.requireCurrent();
  requireGroupId(groupId);
  // Repeats are dropped before counting, so 150 ids naming 100 different people are still within
  // the limit.
  const asked = new Set(userIds);
  if (asked.size > MAX_SELECTED || userIds.some((userId) => userId.trim() === '')) {
    throw new Error('Selected group member query exceeds request budget');
  }
  // Stands after the checks, so a blank group id is refused even when nobody is selected.
  if (asked.size === 0) return [];
  const json = { groupId, mode: 'selected', userIds: [...asked] };
  const answer = toRecord(await scopedImRequest(scope, PATH, { method: 'POST', json }));
  // Fewer members than asked for is a normal answer, as some of the people may not belong to the
  // group.
  const members = validateMembers(answer.members, asked.size);
  if (!members.every(({ userId }) => asked.has(userId))) {
    throw new Error('Group member query returned an unrequested identity');
  }
  return members;
}

/** Those who run the group. */
export async function listImGroupManagers(
  groupId: string,
  signal?: AbortSignal,
): Promise<readonly ImGroupMember[]> {
  requireGroupId(groupId);
  const json = { groupId, mode: 'managers' };
  const answer = toRecord(await imRequest(PATH, { method: 'POST', json, signal }));
  // More than 100 managers fails the call; the list is never cut short.
  const members = validateMembers(answer.members, MAX_MANAGERS);
  // One ordinary member in the answer fails it all, so a plain member list can't pass for the
  // managers.
  if (!members.every(isGroupManagementDirectoryMember)) {
    throw new Error('Bounded group manager query is unavailable');
  }
  return members;
}

function toScope(scope: MemberReadScope = {}): ImRequestScope & { readonly view?: string } {
  // A signal is told from a scope by its `aborted` property, so a scope must not have a field of
  // that name. A signal alone can cancel but never counts as outdated.
  if ('aborted' in scope) return { signal: scope, requireCurrent: () => undefined };
  return {
    signal: scope.signal,
    view: scope.view,
    // Calling it through `scope` keeps its `this` and lets a scope without the method pass.
    requireCurrent: () => scope.requireCurrent?.(),
  };
}

/** Where to go on; undefined when an answer has more but leads nowhere new. */
function readNextCursor(
  { hasMore, nextCursor }: Readonly<Record<string, unknown>>,
  sentCursor: string | undefined,
): Pick<ImGroupMemberCursorPage, 'hasMore' | 'nextCursor'> | undefined {
  // A cursor that comes without more pages is dropped, so `nextCursor` is set just when `hasMore`
  // is true.
  if (hasMore !== true) return { hasMore: false };
  // With `c1` sent, an answer of `c2` leads on, while `c1` again gives undefined.
  return isMemberCursor(nextCursor) && nextCursor !== sentCursor
    ? { hasMore, nextCursor }
    : undefined;
}
