/*
 * Sends the changes that can be made to the topics of a group: joining or leaving, creating,
 * updating and reordering. Input is checked before the request, and the answer is then held
 * against what was asked. What the user saw goes along with a change: the topic's revision with an
 * update, the orderRevision with a new order. The general topic is kept out of membership changes,
 * updates and orders.
 */
import {
  CHANNEL_MODERATOR_LIMIT,
  type ChannelAccessPolicy,
  type ChannelTemplate,
  isChannelAccessPolicy,
  isChannelTemplate,
} from '../../model/groups/channelPermissions';
import {
  GENERAL_TOPIC,
  type GroupTopic,
  type GroupTopicGovernance,
  type GroupTopicProfile,
  isGroupTopicGovernance,
  isGroupTopicProfile,
  isTopicOrderRevision,
} from '../../model/groups/groupTopics';
import { invalidTopicScope, requireTopicScope } from '../../model/groups/readGroupTopics';
import { hasShape, isFlag, isOptional, isText, type RecordShape } from '../../model/recordShape';
import { type ImRecord, isFilledText, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

interface OptionalFields {
  readonly membersCanViewProfiles?: boolean;
  readonly profile?: GroupTopicProfile;
  readonly governance?: GroupTopicGovernance;
  readonly categoryName?: string;
}

/**
 * Needed to make a topic. In a change they may be left out, and then they are handed on as
 * undefined.
 */
interface RequiredFields {
  readonly title: string;
  readonly description: string;
  readonly template: ChannelTemplate;
  readonly access: ChannelAccessPolicy;
}

export interface GroupTopicDraft extends OptionalFields, RequiredFields {
  /** The same id again means the same topic. */
  readonly requestId: string;
}

export interface GroupTopicChange extends OptionalFields, Partial<RequiredFields> {
  /** That which the user saw. */
  readonly revision: string;
  readonly status?: GroupTopic['status'];
}

/** The topics in their new order, and the state of the order that the user saw. */
export interface GroupTopicOrder {
  readonly topicIds: readonly string[];
  readonly orderRevision: string;
}

interface SavedOrder {
  readonly groupId: string;
  readonly orderRevision: string;
  /** Where the list goes on. */
  readonly nextCursor: string;
}

const MIN_ORDERED = 2;
const MAX_ORDERED = 300;
/**
 * Word characters and hyphens, 1 to 64 of them: 'topic-1' fits, 'topic 1' does not.
 */
const ORDERED_ID = /^[\w-]{1,64}$/;

const SAVED_ORDER: RecordShape<SavedOrder> = {
  groupId: isText,
  orderRevision: isTopicOrderRevision,
  nextCursor: isFilledText,
};

/** Joins or leaves a topic; in the general one all members are. */
export async function updateGroupTopicMembership(
  groupId: string,
  topicId: string,
  joined: boolean,
  signal: AbortSignal,
): Promise<ImRecord> {
  // An empty id is stopped here, before it can become a segment of the path.
  if (!groupId || !topicId || topicId === GENERAL_TOPIC) throw invalidAccess();
  const options = { method: 'PUT', json: { joined }, signal };
  const answer = toRecord(
    await imRequest(groupPath(groupId, 'topics', topicId, 'membership'), options),
  );
  // The answer must repeat the wanted state. An answer without joined fails as well, since
  // undefined equals neither true nor false.
  if (answer.joined !== joined) throw new Error('IM_GROUP_TOPIC_MEMBERSHIP_UNCONFIRMED');
  return answer;
}

export async function createGroupTopic(
  groupId: string,
  draft: GroupTopicDraft,
  signal: AbortSignal,
): Promise<GroupTopic> {
  const { requestId, title, categoryName, description, template, access } = draft;
  const isValid =
    areFieldsValid(draft) && isChannelTemplate(template) && isChannelAccessPolicy(access);
  if (!isValid) throw invalidAccess();
  // The fields are named one by one, so other keys of the draft object are not sent. An empty
  // categoryName becomes undefined here, while updateGroupTopic passes '' on as it is.
  const json = {
    requestId,
    ...optionalFields(draft),
    title,
    categoryName: categoryName || undefined,
    description,
    template,
    access,
  };
  // The new topic's id is not known beforehand, so just the group is given to check against; an
  // update gives both.
  return requireTopicScope(
    await imRequest(groupPath(groupId, 'topics'), { method: 'POST', json, signal }),
    groupId,
  );
}

export async function updateGroupTopic(
  groupId: string,
  topicId: string,
  change: GroupTopicChange,
  signal: AbortSignal,
): Promise<GroupTopic> {
  const { revision, title, categoryName, description, status, template, access } = change;
  // Serves the comparison below alone: json takes governance from the change itself, so this 1 is
  // not sent.
  const { moderatorLimit = 1 } = change.governance ?? {};
  // Fields that are left out pass, as a change may hold no more than a revision and a title.
  const isValid =
    topicId !== GENERAL_TOPIC &&
    areFieldsValid(change) &&
    moderatorLimit <= CHANNEL_MODERATOR_LIMIT &&
    isOptional(isChannelTemplate)(template) &&
    isOptional(isChannelAccessPolicy)(access);
  if (!isValid) throw invalidAccess();
  const json = {
    revision,
    ...optionalFields(change),
    title,
    categoryName,
    description,
    status,
    template,
    access,
  };
  const answer = await imRequest(groupPath(groupId, 'topics', topicId), {
    method: 'PATCH',
    json,
    signal,
  });
  return requireTopicScope(answer, groupId, topicId);
}

export async function saveGroupTopicOrder(
  groupId: string,
  { topicIds, orderRevision }: GroupTopicOrder,
  signal: AbortSignal,
): Promise<SavedOrder> {
  // One topic alone has no order, so two is the least. A single doubled or malformed id, or the
  // general topic among the ids, fails the whole save.
  const isValid =
    topicIds.length >= MIN_ORDERED &&
    topicIds.length <= MAX_ORDERED &&
    new Set(topicIds).size === topicIds.length &&
    topicIds.every((topicId) => ORDERED_ID.test(topicId) && topicId !== GENERAL_TOPIC) &&
    isTopicOrderRevision(orderRevision);
  if (!isValid) throw new Error('IM_GROUP_TOPIC_ORDER_INVALID');
  const options = { method: 'PUT', json: { topicIds, orderRevision }, signal };
  const answer = await imRequest(groupPath(groupId, 'topics', 'order', 'batch'), options);
  // The answer holds no topics, just the state of the saved order and a cursor. One for another
  // group is refused like a malformed one.
  if (!hasShape(answer, SAVED_ORDER) || answer.groupId !== groupId) throw invalidTopicScope();
  return answer;
}

/**
 * Checks the fields that drafts and changes share; an undefined field passes.
 */
function areFieldsValid({ membersCanViewProfiles, profile, governance }: OptionalFields): boolean {
  return (
    isOptional(isFlag)(membersCanViewProfiles) &&
    isOptional(isGroupTopicProfile)(profile) &&
    isOptional(isGroupTopicGovernance)(governance)
  );
}

/** Of a profile only the picture and the region can be changed. */
function optionalFields({ membersCanViewProfiles, profile, governance }: OptionalFields): object {
  const { portraitUri, region } = profile ?? {};
  // Without a profile the field stays undefined and does not turn into an object with two
  // undefined values. Other profile fields are dropped without an error.
  return { membersCanViewProfiles, profile: profile && { portraitUri, region }, governance };
}

function invalidAccess(): Error {
  return new Error('IM_GROUP_TOPIC_ACCESS_INVALID');
}
