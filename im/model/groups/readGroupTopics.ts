/*
 * Turns an untyped answer about topics into a GroupTopic or a GroupTopicsPage, or throws one fixed
 * error. An answer first has to fit a shape table, and only then are its fields compared with each
 * other and with the group that was asked for. requireTopicsPage sends its items and pinned topics
 * one by one through requireTopicScope, so one bad topic refuses the whole page. The unread count
 * and the latest message are treated more mildly: a malformed value there is read as far as it
 * goes.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';
import {
  hasShape,
  isAnything,
  isBetween,
  isFlag,
  isListOf,
  isOptional,
  isText,
  type RecordShape,
} from '../recordShape';
import { readTransportTime } from '../transportFields';
import {
  isChannelAccessPolicy,
  isChannelPermissions,
  isChannelTemplate,
} from './channelPermissions';
import {
  GENERAL_TOPIC,
  type GroupTopic,
  type GroupTopicLatest,
  type GroupTopicsPage,
  isGroupTopicGovernance,
  isGroupTopicProfile,
  isTopicOrderRevision,
} from './groupTopics';

/** As the service sends it. */
type TopicAnswer = Omit<GroupTopic, 'unreadCount' | 'latest' | 'latestUnknown'> & {
  /**
   * These three stay unknown so that the compiler forces requireTopicScope to convert them before
   * they leave as part of a GroupTopic.
   */
  readonly unreadCount?: unknown;
  readonly latest?: unknown;
  readonly latestUnknown?: unknown;
};
/**
 * The lists hold unknown values here because the page's shape limits only their length; each entry
 * is checked later by itself.
 */
type PageAnswer = Omit<GroupTopicsPage, 'items' | 'pinnedTopics'> & {
  readonly items: readonly unknown[];
  readonly pinnedTopics?: readonly unknown[];
};

const STATUSES = ['active', 'archived', 'deleting', 'closed'] as const;
const MAX_SORT_ORDER = 4_294_967_295;
/**
 * Counted in code points by Array.from, so an emoji made of one surrogate pair takes one place,
 * not two.
 */
const MAX_CATEGORY = 40;
const MAX_PAGE = 50;
const MAX_PINNED = 4000;

/**
 * Checks each field alone. Rules that span several fields, such as visibility against access,
 * follow in requireTopicScope once this shape has held.
 */
const TOPIC: RecordShape<TopicAnswer> = {
  groupId: isText,
  topicId: (id) => isText(id) && id !== '',
  status: (status) => isOneOf(status, STATUSES),
  revision: isText,
  sortOrder: isBetween(0, MAX_SORT_ORDER),
  title: isText,
  description: isText,
  categoryName: isOptional((name) => isText(name) && Array.from(name).length <= MAX_CATEGORY),
  legacyDefault: isFlag,
  canManage: isFlag,
  canPost: isFlag,
  canRead: isFlag,
  canOperate: isFlag,
  canEditAccess: isFlag,
  membersCanViewProfiles: isOptional(isFlag),
  profile: isOptional(isGroupTopicProfile),
  permissions: isOptional(isChannelPermissions),
  governance: isOptional(isGroupTopicGovernance),
  onlineCount: isOptional(isBetween(0)),
  memberCount: isOptional(isBetween(0)),
  visibility: isAnything,
  template: isChannelTemplate,
  access: isChannelAccessPolicy,
  joined: isOptional(isFlag),
  canJoin: isOptional(isFlag),
  postDeniedReason: isOptional((reason) => reason === 'archived' || reason === 'policy'),
  hasUnread: isFlag,
  unreadUnknown: isFlag,
  unreadCount: isAnything,
  latest: isAnything,
  latestUnknown: isAnything,
  transportType: isText,
  transportTargetId: isText,
};

/**
 * A page with more than 50 items or 4000 pinned topics is refused before any topic on it is read.
 */
const PAGE: RecordShape<PageAnswer> = {
  groupId: isText,
  items: isListOf(isAnything, MAX_PAGE),
  pinnedTopics: isOptional(isListOf(isAnything, MAX_PINNED)),
  canManage: isFlag,
  canCreate: isFlag,
  orderRevision: isTopicOrderRevision,
  hasMore: isFlag,
  nextCursor: isOptional(isText),
};

/** The topic, when it is one of the group, and the one that was asked for. */
export function requireTopicScope(answer: unknown, groupId: string, topicId?: string): GroupTopic {
  // The shape has to be checked first: the later conditions read nested fields such as
  // access.read.mode and would throw a TypeError on an answer without them. legacyDefault then
  // picks which of two exclusive sets of rules applies.
  const isAsked =
    hasShape(answer, TOPIC) &&
    answer.groupId === groupId &&
    (topicId === undefined || answer.topicId === topicId) &&
    areRightsPossible(answer) &&
    isMembershipPossible(answer) &&
    (answer.legacyDefault ? isGeneral(answer) : isFurther(answer));
  if (!isAsked) throw invalidTopicScope();
  // The loosely checked fields are taken out, so the spread can't carry their raw values along. An
  // unread count of 'many' becomes undefined, while 2 stays 2.
  const { unreadCount, latest, latestUnknown, ...topic } = answer;
  return {
    ...topic,
    unreadCount: isBetween(0)(unreadCount) ? Number(unreadCount) : undefined,
    latest: latest === undefined ? undefined : readLatest(latest),
    latestUnknown: latestUnknown === true,
  };
}

export function requireTopicsPage(answer: unknown, groupId: string): GroupTopicsPage {
  // Only after this line are items known to be a list, so the mapping below depends on it.
  if (!hasShape(answer, PAGE) || answer.groupId !== groupId) throw invalidTopicScope();
  const items = answer.items.map((item) => requireTopicScope(item, groupId));
  const pinnedTopics = answer.pinnedTopics?.map((item) => requireTopicScope(item, groupId));
  // Stays undefined when the answer has no pinned list, which is why the check below compares with
  // false: a plain negation would refuse such pages too.
  const arePinnable = pinnedTopics?.every(
    ({ legacyDefault, canRead, status }) => !legacyDefault && canRead && status === 'active',
  );
  // Two items with the id t1 give a set of size 1 against a length of 2. Pinned topics aren't part
  // of this comparison, so a topic may stand in both lists.
  const isDistinct = new Set(items.map((topic) => topic.topicId)).size === items.length;
  if (arePinnable === false || !isDistinct) throw invalidTopicScope();
  // The read lists come after the spread and replace the raw ones.
  return { ...answer, items, pinnedTopics };
}

export function invalidTopicScope(): Error {
  return new Error('IM_GROUP_TOPIC_SCOPE_INVALID');
}

/**
 * Refuses rights that contradict each other: posting needs reading, editing access needs
 * operating, and managing and operating have to be equal.
 */
function areRightsPossible(topic: TopicAnswer): boolean {
  const { canManage, canOperate, canPost, canRead, canEditAccess, visibility, access } = topic;
  // Visibility is optional, but when given it has to follow from the read access: mode 'members'
  // means 'public', any other mode 'private'.
  const shown = access.read.mode === 'members' ? 'public' : 'private';
  return (
    canManage === canOperate &&
    (canRead || !canPost) &&
    (canOperate || !canEditAccess) &&
    (visibility === undefined || visibility === shown)
  );
}

/** Whoever isn't in sees nothing of what goes on there. */
function isMembershipPossible(topic: TopicAnswer): boolean {
  const { joined, canJoin, canRead, latest, onlineCount, status } = topic;
  // Applies only when joined is exactly false. An absent joined, which the general topic must
  // have, says nothing about membership and passes.
  if (joined === false && (canRead || latest !== undefined || onlineCount !== undefined)) {
    return false;
  }
  // An offer to join needs an explicit joined of false and an active topic; with joined absent,
  // canJoin true is refused.
  return canJoin !== true || (joined === false && status === 'active');
}

/**
 * Everybody in the group reads and writes in the general topic, so it has no access to edit, no
 * joining and no place in the order but 0.
 */
function isGeneral(topic: TopicAnswer): boolean {
  const { access } = topic;
  return (
    topic.topicId === GENERAL_TOPIC &&
    topic.transportType === 'GROUP' &&
    topic.transportTargetId === topic.groupId &&
    topic.sortOrder === 0 &&
    !topic.canEditAccess &&
    topic.template === 'discussion' &&
    access.read.mode === 'members' &&
    access.post.mode === 'members' &&
    topic.joined === undefined
  );
}

/**
 * The counterpart of isGeneral: a further topic has its own channel, whose id is the topic's id.
 */
function isFurther({ topicId, transportType, transportTargetId }: TopicAnswer): boolean {
  return topicId !== GENERAL_TOPIC && transportType === 'CHANNEL' && transportTargetId === topicId;
}

/** A message of a kind that this app doesn't know still is one. */
function readLatest(value: unknown): GroupTopicLatest {
  // Anything that isn't a record is read as an empty one, so each field below falls to its default
  // and nothing throws.
  const { sentAt, recalled, content } = isRecord(value) ? value : {};
  const text = isRecord(content) ? content.content : undefined;
  const sentTime = readTransportTime(sentAt);
  return {
    sentTime: Number.isFinite(sentTime) ? sentTime : undefined,
    recalled: recalled === true,
    text: isText(text) ? text.trim() : '',
  };
}
