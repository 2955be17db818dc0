/*
 * Reads topics of a group: page by page, by search or one alone, together with what a user may do
 * in one. It also reports whether the user has a topic in view. Topics and pages are checked by
 * the shared readers of the model, permissions by the shape below, and in both cases the ids that
 * were asked for go into the check. Presence is the lenient one: odd counts are dropped and do not
 * fail the call.
 */
import { isOneOf } from '../../model/fieldChecks';
import {
  type ChannelPermissions,
  isChannelPermissions,
} from '../../model/groups/channelPermissions';
import type { GroupTopic, GroupTopicRegion, GroupTopicsPage } from '../../model/groups/groupTopics';
import {
  invalidTopicScope,
  requireTopicScope,
  requireTopicsPage,
} from '../../model/groups/readGroupTopics';
import { hasShape, isFlag, isListOf, isText, type RecordShape } from '../../model/recordShape';
import { isCount, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

export interface GroupTopicSearch {
  readonly query: string;
  readonly region: GroupTopicRegion;
}

/** What somebody may do in a topic, and why. */
export interface GroupTopicPermissions {
  readonly groupId: string;
  readonly topicId: string;
  readonly userId: string;
  readonly canRead: boolean;
  readonly canPost: boolean;
  readonly permissions: ChannelPermissions;
  readonly source: 'owner' | 'group_admin' | 'channel_delegate' | 'member';
  readonly matchedTitleIds: readonly string[];
}

const PAGE_SIZE = 30;
const SOURCES = ['owner', 'group_admin', 'channel_delegate', 'member'] as const;

const PERMISSIONS: RecordShape<GroupTopicPermissions> = {
  groupId: isText,
  topicId: isText,
  userId: isText,
  canRead: isFlag,
  canPost: isFlag,
  permissions: isChannelPermissions,
  // A source outside the list fails the whole answer, so a new one has to be added both here and
  // to the interface.
  source: (source) => isOneOf(source, SOURCES),
  matchedTitleIds: isListOf(isText),
};

export async function listGroupTopics(
  groupId: string,
  signal: AbortSignal,
  cursor?: string,
): Promise<GroupTopicsPage> {
  // The first page is asked for without a cursor; the key is left out altogether instead of being
  // sent as undefined. An empty cursor would be sent.
  const searchParams = { limit: PAGE_SIZE, ...(cursor !== undefined && { cursor }) };
  return requireTopicsPage(
    await imRequest(groupPath(groupId, 'topics'), { searchParams, signal }),
    groupId,
  );
}

export async function searchGroupTopics(
  groupId: string,
  { query, region }: GroupTopicSearch,
  signal: AbortSignal,
  cursor?: string,
): Promise<GroupTopicsPage> {
  // Picks the three codes, so anything else that the region object carries stays out of the search
  // parameters.
  const { countryCode, subdivisionCode, cityCode } = region;
  const place = { countryCode, subdivisionCode, cityCode };
  const searchParams = {
    limit: PAGE_SIZE,
    q: query,
    ...place,
    ...(cursor !== undefined && { cursor }),
  };
  return requireTopicsPage(
    await imRequest(groupPath(groupId, 'topics', 'search'), { searchParams, signal }),
    groupId,
  );
}

export async function getGroupTopic(
  groupId: string,
  topicId: string,
  signal: AbortSignal,
): Promise<GroupTopic> {
  // Given both ids, the check can refuse a topic of another group as well as another topic of this
  // one.
  return requireTopicScope(
    await imRequest(groupPath(groupId, 'topics', topicId), { signal }),
    groupId,
    topicId,
  );
}

/** Tells whether the user is looking at the topic, and gets how many others are. */
export async function updateGroupTopicPresence(
  groupId: string,
  topicId: string,
  state: 'foreground' | 'background',
  observedAt: number,
  signal: AbortSignal,
): Promise<Pick<GroupTopic, 'onlineCount' | 'memberCount'>> {
  const options = { method: 'PUT', json: { state, observedAt }, signal };
  const { onlineCount, memberCount } = toRecord(
    await imRequest(groupPath(groupId, 'topics', topicId, 'presence'), options),
  );
  // A count that is missing or malformed becomes undefined, so a caller has to be ready for one
  // without the other. The report itself has been delivered either way.
  return {
    onlineCount: isCount(onlineCount) ? onlineCount : undefined,
    memberCount: isCount(memberCount) ? memberCount : undefined,
  };
}

export async function getGroupTopicPermissions(
  groupId: string,
  topicId: string,
  userId: string,
  signal: AbortSignal,
): Promise<GroupTopicPermissions> {
  const options = { searchParams: { userId }, signal };
  const answer = await imRequest(groupPath(groupId, 'topics', topicId, 'permissions'), options);
  // Besides the three ids, the two flags must agree: canPost without canRead is refused, while
  // canRead without canPost is a topic that the user can just follow.
  const isAsked =
    hasShape(answer, PERMISSIONS) &&
    answer.groupId === groupId &&
    answer.topicId === topicId &&
    answer.userId === userId &&
    (answer.canRead || !answer.canPost);
  // A malformed answer, foreign ids and flags that contradict each other end in the same error.
  if (!isAsked) throw invalidTopicScope();
  return answer;
}
