/*
 * Reads and changes the catalog of a group's titles, gives titles to members and looks up the
 * topics that use a title. Input is checked first, so a bad value throws before a request goes
 * out. Answers are then checked for their shape and for the ids that were asked about. A bad group
 * id, a bad single title id or an answer that does not fit gives the scope error; other bad input
 * gives the input error.
 */
import { isOneOf } from '../../model/fieldChecks';
import {
  GROUP_TITLE_COLORS,
  type GroupTitle,
  type GroupTitleCatalog,
  type GroupTitleColor,
  isGroupTitle,
  isGroupTitleId,
  normalizeGroupTitleName,
  sortGroupTitles,
} from '../../model/groups/groupTitles';
import { hasShape, isFlag, isListOf, isText, type RecordShape } from '../../model/recordShape';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

/** The id of a new title is the caller's. An order names all titles. */
export type GroupTitleChange =
  | {
      readonly kind: 'create' | 'edit';
      readonly titleId: string;
      readonly name: string;
      readonly color: GroupTitleColor;
    }
  | { readonly kind: 'delete'; readonly titleId: string }
  | { readonly kind: 'order'; readonly titleIds: readonly string[] };

/** The titles that a member has now. */
export interface GroupTitleAssignment {
  readonly userId: string;
  readonly catalogTitles: readonly GroupTitle[];
}

/** The topics that let in by a title. */
export interface GroupTitleChannelReferences {
  readonly groupId: string;
  readonly titleId: string;
  readonly channels: readonly { readonly channelId: string; readonly title: string }[];
}

/**
 * What toRequest makes of a change; path holds the segments that follow 'titles'.
 */
interface Request {
  readonly method: string;
  readonly path: readonly string[];
  readonly json?: object;
}

const MAX_TITLES = 32;
const MAX_ASSIGNED = 3;
const MAX_DISPLAYED = 2;
const MAX_CHANNELS = 2000;
const MAX_ID = 128;
const MAX_CHANNEL_TITLE = 80;

const CATALOG: RecordShape<GroupTitleCatalog> = {
  groupId: isText,
  canManage: isFlag,
  canAssign: isFlag,
  // The limits in the answer must equal the ones used here, or the whole catalog is refused. If
  // the service allowed 4 titles, MAX_ASSIGNED would have to change with it.
  maxAssigned: (value) => value === MAX_ASSIGNED,
  maxDisplayed: (value) => value === MAX_DISPLAYED,
  titles: isListOf(isGroupTitle, MAX_TITLES),
};

const ASSIGNMENT: RecordShape<GroupTitleAssignment> = {
  userId: isText,
  catalogTitles: isListOf(isGroupTitle, MAX_ASSIGNED),
};

const REFERENCES: RecordShape<GroupTitleChannelReferences> = {
  groupId: isText,
  titleId: isText,
  channels: isListOf(
    (value) => hasShape(value, { channelId: isChannelId, title: isChannelTitle }),
    MAX_CHANNELS,
  ),
};

export async function readGroupTitles(
  groupId: string,
  signal: AbortSignal,
): Promise<GroupTitleCatalog> {
  requireGroupId(groupId);
  return requireCatalog(await imRequest(groupPath(groupId, 'titles'), { signal }), groupId);
}

/**
 * Whatever the kind of change, the answer is the whole catalog, so a caller can replace the one it
 * holds.
 */
export async function changeGroupTitle(
  groupId: string,
  change: GroupTitleChange,
  signal: AbortSignal,
): Promise<GroupTitleCatalog> {
  requireGroupId(groupId);
  const { method, path, json } = toRequest(change);
  const answer = await imRequest(groupPath(groupId, 'titles', ...path), { method, json, signal });
  return requireCatalog(answer, groupId);
}

/** The member has these titles afterwards, and no others. */
export async function assignGroupTitles(
  groupId: string,
  userId: string,
  titleIds: readonly string[],
  signal: AbortSignal,
): Promise<GroupTitleAssignment> {
  requireGroupId(groupId);
  // An empty list passes and takes all titles from the member; four ids, or the same id twice, do
  // not pass.
  if (userId === '' || userId.length > MAX_ID || !areTitleIds(titleIds, MAX_ASSIGNED)) {
    throw invalidInput();
  }
  const path = groupPath(groupId, 'members', userId, 'titles');
  const answer = await imRequest(path, { method: 'PUT', json: { titleIds }, signal });
  // The order of the titles does not matter. With two ids sent, an answer with one title or with a
  // title that was not sent is refused. The request has gone out by then, so the error does not
  // mean that nothing was changed.
  const isDone =
    hasShape(answer, ASSIGNMENT) &&
    answer.userId === userId &&
    answer.catalogTitles.length === titleIds.length &&
    answer.catalogTitles.every(({ titleId }) => titleIds.includes(titleId));
  if (!isDone) throw invalidScope();
  return answer;
}

export async function readGroupTitleChannelReferences(
  groupId: string,
  titleId: string,
  signal: AbortSignal,
): Promise<GroupTitleChannelReferences> {
  if (!isGroupTitleId(titleId)) throw invalidScope();
  requireGroupId(groupId);
  const path = groupPath(groupId, 'titles', titleId, 'channel-references');
  const answer = await imRequest(path, { signal });
  // A channel that is listed twice makes the answer invalid, so callers can use channelId as a
  // key.
  const isAsked =
    hasShape(answer, REFERENCES) &&
    answer.groupId === groupId &&
    answer.titleId === titleId &&
    isDistinct(answer.channels.map(({ channelId }) => channelId));
  if (!isAsked) throw invalidScope();
  return answer;
}

/**
 * 'order' comes first because it is the one kind without a titleId. Once 'delete' has returned,
 * the type leaves just the kinds that have a name and a color.
 */
function toRequest(change: GroupTitleChange): Request {
  if (change.kind === 'order') {
    const { titleIds } = change;
    // Count, form and doubles are checked; whether the list really names all titles cannot be told
    // from the change alone.
    if (!areTitleIds(titleIds, MAX_TITLES)) throw invalidInput();
    return { method: 'PUT', path: ['order'], json: { titleIds } };
  }
  const { titleId } = change;
  if (!isGroupTitleId(titleId)) throw invalidScope();
  if (change.kind === 'delete') return { method: 'DELETE', path: [titleId] };
  const { kind, color } = change;
  // The normalized name is the one that is sent, and undefined means that the name is not allowed.
  // In the tests ' Guide ' ends up as 'Guide', and 'Admin' is refused.
  const name = normalizeGroupTitleName(change.name);
  if (name === undefined || !isOneOf(color, GROUP_TITLE_COLORS)) throw invalidInput();
  // A new title has its id in the body, an edited one in the path.
  return kind === 'create'
    ? { method: 'POST', path: [], json: { titleId, name, color } }
    : { method: 'PUT', path: [titleId], json: { name, color } };
}

/**
 * Sorts into a new object on the way out, so callers need not rely on the order in the answer.
 */
function requireCatalog(answer: unknown, groupId: string): GroupTitleCatalog {
  const isAsked =
    hasShape(answer, CATALOG) &&
    answer.groupId === groupId &&
    isDistinct(answer.titles.map(({ titleId }) => titleId));
  if (!isAsked) throw invalidScope();
  return { ...answer, titles: sortGroupTitles(answer.titles) };
}

function requireGroupId(groupId: string): void {
  // Blank text is refused, but an id with spaces around it is not trimmed: it is used as it came.
  if (groupId.trim() === '' || groupId.length > MAX_ID) throw invalidScope();
}

function areTitleIds(titleIds: readonly string[], max: number): boolean {
  return titleIds.length <= max && isDistinct(titleIds) && titleIds.every(isGroupTitleId);
}

/**
 * A set drops doubles: two equal ids give size 1 against length 2. An empty list counts as
 * distinct.
 */
function isDistinct(ids: readonly string[]): boolean {
  return new Set(ids).size === ids.length;
}

function isChannelId(value: unknown): boolean {
  return isText(value) && value !== '' && value.length <= MAX_ID;
}

function isChannelTitle(value: unknown): boolean {
  // Counts code points and not UTF-16 units, so an emoji made of a surrogate pair is one of the
  // 80. An empty title passes.
  return isText(value) && Array.from(value).length <= MAX_CHANNEL_TITLE;
}

function invalidScope(): Error {
  return new Error('IM_GROUP_TITLE_SCOPE_INVALID');
}

function invalidInput(): Error {
  return new Error('IM_GROUP_TITLE_INPUT_INVALID');
}
