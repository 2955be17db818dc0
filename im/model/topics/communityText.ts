import '@/ui/i18n/messages/chatErrors';
import { isRecord } from '@/api/isRecord';
import { moveMention } from '../mentionDraft';
import type { DraftMention } from '../sendPolicy';
import {
  type CommunityMessage,
  type CommunityMessagePayload,
  isRemovedCommunityMessage,
} from './communityMessages';

interface CommunityQuote {
  readonly senderUserId: string;
  readonly text: string;
}

/** Of members only: a topic knows no mention of everybody. */
const MENTIONS_MEMBERS = 2;

/** Throws, with the key of what to say, when the message to be answered is gone or hasn't arrived. */
export function buildCommunityTextPayload(
  text: string,
  mentions: readonly DraftMention[],
  reply?: CommunityMessage,
): CommunityMessagePayload {
  if (reply && !isAnswerable(reply)) throw new Error('social.messageReplyUnavailable');
  const userIds = mentions
    .filter(({ token, start, end }) => text.slice(start, end) === token)
    .flatMap(({ userId, all }) => (userId && !all ? [userId] : []));
  const lead = text.length - text.trimStart().length;
  return {
    objectName: reply ? 'RC:ReferenceMsg' : 'RC:TxtMsg',
    content: {
      content: text.trim(),
      ...(userIds.length > 0 && {
        mentionedInfo: { type: MENTIONS_MEMBERS, userIdList: [...new Set(userIds)] },
      }),
      ...(reply && { referenceMessage: { messageUId: reply.messageId } }),
    },
    ...(mentions.length > 0 && {
      selectedDraftMentions: mentions.map((mention) => moveMention(mention, -lead)),
    }),
  };
}

export function isAnswerable(message: CommunityMessage): boolean {
  const { deliveryStatus } = message;
  return (
    !isRemovedCommunityMessage(message) &&
    deliveryStatus !== 'failed' &&
    deliveryStatus !== 'sending'
  );
}

/** What the message answers, as long as that may still be read. */
export function communityMessageQuote(
  message: CommunityMessage,
  visibleMessages: readonly CommunityMessage[] = [],
): CommunityQuote | null {
  const { referenceMessage } = message.content;
  if (isRemovedCommunityMessage(message) || !isRecord(referenceMessage)) return null;
  const { messageUId, senderUserId, content, unavailable } = referenceMessage;
  const answered = visibleMessages.find(({ messageId }) => messageId === messageUId);
  const isGone =
    unavailable === true ||
    isRemovedCommunityMessage(referenceMessage) ||
    (answered && isRemovedCommunityMessage(answered));
  if (isGone || typeof content !== 'string' || typeof senderUserId !== 'string') return null;
  return { senderUserId, text: content };
}

/** The text of a message that went out as one; undefined for a picture or file. */
export function sentCommunityText({
  objectName,
  content,
}: Pick<CommunityMessage, 'objectName' | 'content'>): string | undefined {
  const isText = objectName === 'RC:TxtMsg' || objectName === 'RC:ReferenceMsg';
  return isText && typeof content.content === 'string' ? content.content : undefined;
}
