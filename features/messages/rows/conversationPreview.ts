/*
 * Builds the preview in layers. `nativeImConversationTopicPresentation` decides whether topics
 * alone are unread, whether a topic is the latest, and whether unread topics need a mark in front.
 * Where no topic is shown, `messageText` words the latest message and `latestMessageText` adds who
 * wrote it.
 */
import { translateAttachmentText } from '@/im/model/attachmentText';
import {
  nativeImCallSummaryText,
  nativeImConversationTopicPresentation,
} from '@/im/model/conversationRow';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { Translate } from '@/ui/i18n/t';

interface PreviewReader {
  readonly ownUserId: string | undefined;
  /** Of the latest message. */
  readonly senderName: string | undefined;
}

const SEPARATOR = ' · ';

/** The line under a conversation's name: what was written last, and what is unread in its topics. */
export function conversationPreview(
  conversation: NativeImConversation,
  reader: PreviewReader,
  t: Translate,
): string {
  const { latest, count, unknown, hasUnread, onlyTopics } =
    nativeImConversationTopicPresentation(conversation);
  // Ends without any message text: two unread messages in topics and none elsewhere give "2 new
  // messages in topics". Where the number isn't known, a text without one is used.
  if (onlyTopics) {
    return unknown
      ? t('groupTopics.subchannelNewMessages')
      : t('groupTopics.subchannelUnreadCount', { count });
  }
  // This `latest` is a topic, unlike `conversation.latest`, which is a message.
  const text = latest
    ? `#${latest.title}${SEPARATOR}${
        latest.recalled ? t('social.messageRecalled') : latest.preview || t('groupTopics.activity')
      }`
    : latestMessageText(conversation, reader, t);
  return hasUnread ? `${t('groupTopics.subchannelUnread')}${SEPARATOR}${text}` : text;
}

function latestMessageText(
  conversation: NativeImConversation,
  { ownUserId, senderName }: PreviewReader,
  t: Translate,
): string {
  const { kind, latest } = conversation;
  const text = messageText(conversation, ownUserId, t);
  // Recalled messages and notices get no name in front. Without a sender's name the text stands
  // alone, instead of following a bare "undefined:".
  const isSigned = kind === 'group' && latest && !latest.recalled && !latest.system && senderName;
  return isSigned ? `${senderName}: ${text}` : text;
}

function messageText(
  { kind, latest }: NativeImConversation,
  ownUserId: string | undefined,
  t: Translate,
): string {
  // Recalls are tested before the contents, so a recalled card or text isn't shown. `hidden` has
  // to come first, because the general test below would catch it too.
  if (latest?.recalled === 'hidden') return '';
  if (latest?.recalled) return t('social.messageRecalled');
  if (latest?.callSummary) return nativeImCallSummaryText(latest.callSummary, ownUserId, t);
  if (latest?.contactCard) return t('social.contactCardPreview', { name: latest.contactCard.name });
  if (latest?.liveRoomCard) {
    return t('social.liveRoomCardPreview', { name: latest.liveRoomCard.name });
  }
  // The invitation to write appears for a conversation without messages and also for a latest
  // message with no text.
  return latest?.text
    ? translateAttachmentText(latest.text, t)
    : t(kind === 'private' ? 'social.startChat' : 'social.openGroupChat');
}
