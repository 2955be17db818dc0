import type { NativeImConversation } from './nativeImConversation';
import type { ImTopicProjection } from './transportMessage';

/** What a conversation tells of its group's topics: four fields that are taken over as one. */
export function nativeImTopicProjection(conversation?: NativeImConversation): ImTopicProjection {
  return {
    topicsCount: conversation?.topicsCount,
    topicsUnreadCount: conversation?.topicsUnreadCount,
    topicsUnreadUnknown: conversation?.topicsUnreadUnknown,
    latestTopic: conversation?.latestTopic,
  };
}

/** Whether anything is told of the topics, be it that nothing is known. */
export function hasTopicProjection(conversation: NativeImConversation): boolean {
  return Object.keys(nativeImTopicProjection()).some((field) => field in conversation);
}

export function isSameTopicProjection(one: ImTopicProjection, other: ImTopicProjection): boolean {
  return (
    one.topicsCount === other.topicsCount &&
    one.topicsUnreadCount === other.topicsUnreadCount &&
    one.topicsUnreadUnknown === other.topicsUnreadUnknown &&
    one.latestTopic === other.latestTopic
  );
}

/** The raw conversation tells the same, so that a record made of it anew doesn't fall back. */
export function withTopicProjection(
  conversation: NativeImConversation,
  topics: ImTopicProjection,
): NativeImConversation {
  const { raw } = conversation;
  return { ...conversation, ...topics, raw: raw && { ...raw, ...topics } };
}

export function clearNativeImTopicProjection(
  conversation: NativeImConversation,
): NativeImConversation {
  if (conversation.kind !== 'group') return conversation;
  return withTopicProjection(conversation, nativeImTopicProjection());
}
