import type { Translate } from '@/ui/i18n/t';
import type { NativeImCallSummary } from './cards/callSummary';
import type { NativeImConversation } from './nativeImConversation';
import type { NativeImMessage } from './nativeImMessage';
import type { ImTopicActivity } from './transportMessage';

export interface NativeImTopicPresentation {
  /** Unread messages in the group's topics. */
  readonly count: number;
  /** There may be more than `count`. */
  readonly unknown: boolean;
  readonly hasUnread: boolean;
  /** Nothing is unread but what was written in topics. */
  readonly onlyTopics: boolean;
  /** Only while it is newer than the group's own latest message. */
  readonly latest?: ImTopicActivity;
}

const NO_TOPICS: NativeImTopicPresentation = {
  count: 0,
  unknown: false,
  hasUnread: false,
  onlyTopics: false,
};

/** What a call between two people came to, as the viewer would tell it. */
export function nativeImCallSummaryText(
  summary: NativeImCallSummary,
  viewerUserId: string | undefined,
  t: Translate,
): string {
  const { mediaType, outcome, callerUserId, durationSeconds } = summary;
  const media = t(mediaType === 'video' ? 'social.privateVideoCall' : 'social.privateAudioCall');
  const isCaller = viewerUserId === callerUserId;
  switch (outcome) {
    case 'completed': {
      const duration = formatNativeImCallDuration(durationSeconds);
      return t('social.callSummaryCompleted', { media, duration });
    }
    case 'cancelled':
      return t(isCaller ? 'social.callSummaryCancelledSelf' : 'social.callSummaryCancelledRemote', {
        media,
      });
    case 'rejected':
      return t(isCaller ? 'social.callSummaryRejectedRemote' : 'social.callSummaryRejectedSelf', {
        media,
      });
    case 'missed':
      return t(isCaller ? 'social.callSummaryMissedRemote' : 'social.callSummaryMissedSelf', {
        media,
      });
    case 'busy':
      return t(isCaller ? 'social.callSummaryBusyRemote' : 'social.callSummaryBusySelf', { media });
    default:
      return t('social.callSummaryFailed', { media });
  }
}

/** Minutes and seconds; an hour is sixty minutes. */
export function formatNativeImCallDuration(seconds: number): string {
  const parts = [Math.floor(seconds / 60), seconds % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}

/** Whose message it is to people: a call's is the caller's, whoever reported it. */
export function nativeImCallSummaryDisplaySender(message: NativeImMessage): string {
  return message.callSummary?.callerUserId ?? message.senderUserId;
}

export function nativeImConversationTopicPresentation(
  conversation: NativeImConversation | undefined,
): NativeImTopicPresentation {
  if (conversation?.kind !== 'group') return NO_TOPICS;
  const { topicsUnreadCount = 0, topicsUnreadUnknown, latestTopic } = conversation;
  const count = Number.isFinite(topicsUnreadCount) ? Math.max(0, Math.floor(topicsUnreadCount)) : 0;
  const unknown = topicsUnreadUnknown === true;
  const hasUnread = count > 0 || unknown;
  const isNewer =
    latestTopic !== undefined && latestTopic.sentTime > (conversation.latest?.sentTime ?? 0);
  return {
    count,
    unknown,
    hasUnread,
    onlyTopics: hasUnread && !(conversation.unreadCount > 0),
    latest: isNewer ? latestTopic : undefined,
  };
}
