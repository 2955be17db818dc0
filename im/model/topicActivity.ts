/*
 * Checks what a conversation envelope tells of topics and maps it to the projection that a group
 * carries. Malformed data throws an error with a code rather than being left out. Counts and the
 * flag are checked first, for every conversation; then only a group may go on, and its latest
 * topic is checked before its time and preview are read.
 */
import { isRecord } from '@/api/isRecord';
import { transportContentBytes } from './contentBudget';
import { isFlag, isOptional } from './recordShape';
import type { ImTransportConversationEnvelope } from './transportEnvelope';
import {
  isTransportCount,
  isTransportId,
  isTransportSequence,
  readTransportTime,
} from './transportFields';
import type { ImTopicActivity, ImTopicProjection } from './transportMessage';

type LatestTopic = NonNullable<ImTransportConversationEnvelope['latestTopic']>;

const MAX_TITLE_UNITS = 320;
/**
 * Counts whole characters. As each takes two units at most, 80 of them fit well within the 320
 * units, which are checked first and keep longer titles from being split up.
 */
const MAX_TITLE_CHARACTERS = 80;
const PREVIEW_CHARACTERS = 240;
/**
 * The latest time in milliseconds that a Date can hold.
 */
const LAST_DATE = 8_640_000_000_000_000;

/** What a group's entry tells of its topics; other conversations must not tell anything. */
export function mapTopics(envelope: ImTransportConversationEnvelope): ImTopicProjection {
  const { topicsCount, topicsUnreadCount, topicsUnreadUnknown, latestTopic } = envelope;
  const areValid =
    isOptional(isTransportCount)(topicsCount) &&
    isOptional(isTransportCount)(topicsUnreadCount) &&
    isOptional(isFlag)(topicsUnreadUnknown);
  if (!areValid) throw new Error('IM_TOPIC_ACTIVITY_INVALID');
  const topics = { topicsCount, topicsUnreadCount, topicsUnreadUnknown, latestTopic };
  if (envelope.conversationType !== 'GROUP') {
    // An empty object, not four undefined fields: whether the keys exist tells if a conversation
    // carries topics.
    if (Object.values(topics).every((field) => field === undefined)) return {};
    throw new Error('IM_TOPIC_ACTIVITY_SCOPE_INVALID');
  }
  return {
    ...topics,
    latestTopic: latestTopic === undefined ? undefined : mapTopicActivity(latestTopic),
  };
}

function mapTopicActivity(topic: LatestTopic): ImTopicActivity {
  if (!isTopic(topic)) throw new Error('IM_TOPIC_ACTIVITY_SCOPE_INVALID');
  const { id, title, latest } = topic;
  transportContentBytes(latest.content);
  const sentTime = readTransportTime(latest.sentAt);
  // The check for an integer also stops NaN, which would pass both comparisons.
  if (!Number.isInteger(sentTime) || sentTime < 0 || sentTime > LAST_DATE) {
    throw new Error('IM_TOPIC_ACTIVITY_TIME_INVALID');
  }
  const activity = { id, title, sentTime, messageId: latest.messageId };
  // Returns before the content is read, so a recalled message has no preview.
  if (latest.recalled) return { ...activity, recalled: true };
  const text = latest.objectName === 'RC:TxtMsg' ? latest.content.content : undefined;
  return typeof text === 'string' ? { ...activity, preview: preview(text) } : activity;
}

/**
 * Checks at run time what the type only promises. The order matters: each isRecord guards the
 * reads after it.
 */
function isTopic(topic: LatestTopic): boolean {
  return (
    isRecord(topic) &&
    isTransportId(topic.id) &&
    isTitle(topic.title) &&
    isRecord(topic.latest) &&
    isTopicMessage(topic.latest, topic.id)
  );
}

function isTitle(title: unknown): boolean {
  return (
    typeof title === 'string' &&
    title.length <= MAX_TITLE_UNITS &&
    Array.from(title).length <= MAX_TITLE_CHARACTERS
  );
}

/**
 * The message must belong to the very topic that names it as its latest.
 */
function isTopicMessage(message: LatestTopic['latest'], topicId: string): boolean {
  return (
    message.conversationType === 'CHANNEL' &&
    message.targetId === topicId &&
    isTransportId(message.messageId) &&
    isTransportId(message.senderId) &&
    isTransportId(message.objectName) &&
    isTransportSequence(message.sequence) &&
    isOptional(isTransportId)(message.clientMessageId) &&
    isOptional(isFlag)(message.recalled)
  );
}

/** Never splits a character, which takes two units at most. */
function preview(text: string): string {
  // 480 units always hold the first 240 characters, so a long text needn't be split whole. If the
  // cut halves a character, that half falls away: 'a' and then emoji of two units give 1 + 239
  // characters and a half, which is number 241.
  return Array.from(text.slice(0, PREVIEW_CHARACTERS * 2))
    .slice(0, PREVIEW_CHARACTERS)
    .join('');
}
