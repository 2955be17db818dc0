import { nativeImConversationActivityTime } from './conversationList';
import type { NativeImConversation } from './nativeImConversation';
import {
  hasTopicProjection,
  isSameTopicProjection,
  nativeImTopicProjection,
  withTopicProjection,
} from './topicProjection';

/** What the user has seen and read here, which the service doesn't tell. */
const READ_STATE = [
  'unreadMentions',
  'mentionReadAt',
  'mentionReadUserId',
  'visibleRead',
  'receivedMessageIds',
] as const;

/**
 * What the list gets when a refresh answers: what changed here while it was on its way stays. Of a changed
 * group only the topics are taken over, where they didn't change here or `isTopicsForced`.
 */
export function preserveNativeImConversationRefresh(
  refreshed: NativeImConversation,
  current: NativeImConversation | undefined,
  atStart: NativeImConversation | undefined,
  isTopicsForced = false,
): NativeImConversation {
  if (!current || current === atStart) return refreshed;
  if (current.kind === 'private') return current;
  const areTopicsUntouched = atStart !== undefined && isSameTopicProjection(current, atStart);
  if (!isTopicsForced && !areTopicsUntouched) return current;
  if (isSameTopicProjection(current, refreshed)) return current;
  return showAgain(withTopicProjection(current, nativeImTopicProjection(refreshed)));
}

/** A hidden conversation returns with later activity. */
function showAgain(conversation: NativeImConversation): NativeImConversation {
  const { hiddenAt, ...shown } = conversation;
  const isActive =
    hiddenAt !== undefined && nativeImConversationActivityTime(conversation) > hiddenAt;
  return isActive ? shown : conversation;
}

/** A record made anew knows nothing of what the user has read here. */
export function preserveNativeImConversationReadState(
  next: NativeImConversation,
  previous?: NativeImConversation,
): NativeImConversation {
  const isSameState = READ_STATE.every((field) => next[field] === previous?.[field]);
  const preserved = isSameState ? next : withReadState(next, previous);
  const lacksTopics = next.kind === 'group' && !hasTopicProjection(next);
  if (!lacksTopics || !previous || !hasTopicProjection(previous)) return preserved;
  return { ...preserved, ...nativeImTopicProjection(previous) };
}

function withReadState(
  conversation: NativeImConversation,
  state: NativeImConversation | undefined,
): NativeImConversation {
  return {
    ...conversation,
    unreadMentions: state?.unreadMentions,
    mentionReadAt: state?.mentionReadAt,
    mentionReadUserId: state?.mentionReadUserId,
    visibleRead: state?.visibleRead,
    receivedMessageIds: state?.receivedMessageIds,
  };
}
