/*
 * Turns a transport message into the record that a chat shows, or into undefined when there is
 * nothing to show. toNativeImMessage first drops control messages and hands recalls to
 * toNativeImRecall, then settles chat, sender and content. The content comes from messageText,
 * which tries a call summary, then text, then the message type, and calls itself for a quoted
 * message. Ids and times fall back step by step, so a message without a server id still gets an
 * id.
 */
import { clock } from '@/platform/clock/clock';
import { parseNativeImCallSummary } from './cards/callSummary';
import { parseNativeImRedPacketMessage } from './cards/redPacketCard';
import { conversationKind } from './conversationKey';
import { isGroupMembershipControl } from './groups/membershipControl';
import { ImMessageDirection, ImMessageType, ImSentStatus } from './imEnums';
import { mediaContent } from './mediaContent';
import { parseNativeImMention } from './mentions';
import type { NativeImDelivery, NativeImMessage, NativeImMessageContent } from './nativeImMessage';
import { nativeImTextContent } from './textContent';
import type { ImTransportMessage } from './transportMessage';

const RECALLED = '消息已撤回';

/**
 * The call summary goes first and leaves the text empty, so isEmpty has to know of it or calls
 * would vanish from the chat.
 */
export function messageText(message: ImTransportMessage): NativeImMessageContent {
  const callSummary = parseNativeImCallSummary(message);
  if (callSummary) return { text: '', system: true, callSummary };
  return nativeImTextContent(message) ?? contentByType(message);
}

function contentByType(message: ImTransportMessage): NativeImMessageContent {
  switch (message.messageType) {
    case ImMessageType.REFERENCE:
      return replyContent(message);
    // Reached for a quoted recall or a direct call of messageText; toNativeImMessage takes recalls
    // out before it asks for content.
    case ImMessageType.RECALL:
      return { text: message.deleted ? '' : RECALLED, system: true };
    case ImMessageType.COMMAND_NOTIFICATION: {
      // Uses || because a blank text, once trimmed, must also give way to the next source.
      const text = message.message?.trim() || message.data?.trim() || '群聊通知';
      return { text, system: true };
    }
    default:
      return mediaContent(message) ?? { text: '[暂不支持的消息]', system: true };
  }
}

function replyContent(message: ImTransportMessage): NativeImMessageContent {
  const text = message.text?.trim() ?? '';
  const quoted = message.referenceMessage;
  if (!quoted) return { text };
  // Only the text of the quoted message is kept. It may be empty, as for a deleted recall, and
  // then the label stands in.
  const quote = messageText(quoted).text || '引用消息';
  return { text, reply: { senderUserId: quoted.senderUserId ?? '', text: quote } };
}

/** Undefined for a message that shows nothing, or belongs to no chat. */
export function toNativeImMessage(
  message: ImTransportMessage,
  currentUserId: string,
): NativeImMessage | undefined {
  if (message.messageType === ImMessageType.COMMAND || isGroupMembershipControl(message)) {
    return undefined;
  }
  // Must come before the sender check below: a recall may have its sender only in the original
  // message.
  if (message.messageType === ImMessageType.RECALL) return toNativeImRecall(message, currentUserId);
  const kind = conversationKind(message.conversationType);
  const targetId = message.targetId?.trim();
  const senderUserId = message.senderUserId?.trim();
  if (!kind || !targetId || !senderUserId) return undefined;

  const redPacket = parseNativeImRedPacketMessage(message, currentUserId);
  // A red packet skips messageText, and its fixed text keeps it from counting as empty.
  const content = redPacket ? { text: '[红包]', redPacket } : messageText(message);
  if (isEmpty(content)) return undefined;

  // A blank id becomes undefined, since the ?? that builds `id` would let an empty string through.
  const messageUId = message.messageUId?.trim() || undefined;
  const sentTime = message.sentTime || clock.now();
  // Sender 'you', time 5 and message id 7 give 'you:5:7'; without a message id, the type takes the
  // last place.
  const number = message.messageId ?? message.messageType ?? 0;
  const outgoing = senderUserId === currentUserId || message.direction === ImMessageDirection.SEND;
  // The content is spread first, so a field named below wins over one of the same name in it.
  // Mentions are read in groups only. Legacy media gets no file id, and a local address is passed
  // on only if the content has a media address at all.
  return {
    ...content,
    id: messageUId ?? `${senderUserId}:${sentTime}:${number}`,
    messageUId,
    clientMessageId: message.clientMessageId,
    pendingTransport:
      message.sentStatus === ImSentStatus.SENT ? undefined : message.pendingTransport,
    sdkMessageId: positiveOrNone(message.messageId),
    conversationKind: kind,
    targetId,
    senderUserId,
    senderDisplay: message.senderDisplay,
    sentTime,
    outgoing,
    delivery: outgoing ? deliveryOf(message.sentStatus) : 'sent',
    rawSource: 'sdk',
    mentioned: kind === 'group' ? parseNativeImMention(message.mentionedInfo) : undefined,
    mediaFileId: message.legacyMedia ? undefined : message.file || message.mediaId,
    mediaThumbnailUri: message.thumbnail,
    mediaLocalUri: content.mediaUri ? message.local : undefined,
    legacyMedia: message.legacyMedia,
    raw: message,
  };
}

/**
 * A new kind of content without text must be named here, or its messages are dropped. A quote
 * alone doesn't count.
 */
function isEmpty(content: NativeImMessageContent): boolean {
  return !content.text && !content.mediaUri && !content.callSummary && !content.marudoPurchase;
}

/**
 * Every status but FAILED and SENDING counts as sent, a missing one too.
 */
function deliveryOf(status: ImSentStatus | undefined): NativeImDelivery {
  if (status === ImSentStatus.FAILED) return 'failed';
  return status === ImSentStatus.SENDING ? 'sending' : 'sent';
}

function positiveOrNone(number: number | undefined): number | undefined {
  return number !== undefined && number > 0 ? number : undefined;
}

/** Carries the sender and the ids of the recalled message, whose place it takes. */
export function toNativeImRecall(
  message: ImTransportMessage,
  currentUserId: string,
): NativeImMessage | undefined {
  const { conversationType, deleted, originalMessage: original } = message;
  const kind = conversationKind(conversationType);
  const targetId = message.targetId?.trim();
  const senderUserId = original?.senderUserId?.trim() || message.senderUserId?.trim();
  const messageUId = original?.messageUId?.trim() || message.messageUId?.trim() || undefined;
  // The other way round than for sender and server id: the recall's own number comes first, the
  // original's only if that is missing or not positive.
  const messageId = positiveOrNone(message.messageId) ?? positiveOrNone(original?.messageId);
  // One id is enough, but without any the recall couldn't take the place of a message.
  if (!kind || !targetId || !senderUserId || (!messageUId && !messageId)) return undefined;
  const sentTime = message.recallTime || original?.sentTime || message.sentTime || clock.now();
  // `raw` holds the values settled above, not those received. Mapped again, it gives the same ids,
  // sender and time, because `recallTime` is the first source of the time.
  return {
    id: messageUId ?? `${senderUserId}:${sentTime}:${messageId}`,
    messageUId,
    clientMessageId: message.clientMessageId,
    sdkMessageId: messageId,
    conversationKind: kind,
    targetId,
    senderUserId,
    sentTime,
    outgoing: senderUserId === currentUserId,
    delivery: 'sent',
    system: true,
    recalled: deleted ? 'hidden' : 'visible',
    text: deleted ? '' : RECALLED,
    rawSource: 'sdk',
    raw: {
      messageType: ImMessageType.RECALL,
      conversationType,
      targetId,
      senderUserId,
      messageUId,
      messageId,
      // Its number says where the message stood, not when it was recalled.
      messageSeq: message.recallTime ? undefined : message.messageSeq,
      sentTime,
      deleted,
      recallTime: sentTime,
    },
  };
}
