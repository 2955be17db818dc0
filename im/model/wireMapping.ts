/*
 * Turns the transport's message and conversation envelopes into the app's own shapes. A broken
 * envelope throws an error code and yields nothing, whereas a content field that doesn't fit just
 * becomes undefined. A conversation is checked first, then its topics, then whether its latest
 * message belongs to it; that message goes through the same mapping as a single one, so its error
 * fails the whole conversation. Quoted messages are followed by recursion between the content
 * reader and the reference reader.
 */
import { isRecord } from '@/api/isRecord';
import { getAppApiBaseUrl } from '@/config/environment';
import { parseUrl } from '@/config/parseUrl';
import { transportContentBytes } from './contentBudget';
import type { ImConversationKind } from './conversationKey';
import { numberOrNone, textOrNone } from './fieldChecks';
import {
  ImConversationType,
  ImMentionedType,
  ImMessageDirection,
  ImMessageType,
  ImSentStatus,
} from './imEnums';
import { parseImMessageSenderDisplay } from './senderDisplay';
import { mapTopics } from './topicActivity';
import type { ImTransportConversationEnvelope, ImTransportEnvelope } from './transportEnvelope';
import {
  isMediaFileId,
  isTransportConversationType,
  isTransportCount,
  isTransportId,
  readTransportTime,
} from './transportFields';
import type {
  ImContentFields,
  ImMentionedInfo,
  ImMessageContent,
  ImReferencedMessage,
  ImTransportConversation,
  ImTransportMessage,
} from './transportMessage';

/** The content types that have a name on the wire. */
export const wireNames = {
  [ImMessageType.TEXT]: 'RC:TxtMsg',
  [ImMessageType.REFERENCE]: 'RC:ReferenceMsg',
  [ImMessageType.IMAGE]: 'RC:ImgMsg',
  [ImMessageType.FILE]: 'RC:FileMsg',
  [ImMessageType.VOICE]: 'RC:HQVCMsg',
  [ImMessageType.SIGHT]: 'RC:SightMsg',
  [ImMessageType.RECALL]: 'RC:RcNtf',
  [ImMessageType.COMMAND_NOTIFICATION]: 'RC:CmdNtf',
} as const;

/** Beyond it no date can be shown. */
const LATEST_DATE = 8.64e15;

/**
 * It is indexed only after `isTransportConversationType` has accepted the name.
 */
const CONVERSATION_TYPES = {
  PERSON: ImConversationType.PRIVATE,
  GROUP: ImConversationType.GROUP,
  CHATROOM: ImConversationType.CHATROOM,
  SYSTEM: ImConversationType.SYSTEM,
} as const;

const MESSAGE_TYPES: readonly number[] = Object.values(ImMessageType);
/**
 * Object keys come back as strings, so `Number` restores the type. A Map knows no inherited names:
 * `constructor` finds nothing here, where a plain object would return a function.
 */
const TYPES_BY_WIRE_NAME: ReadonlyMap<string, ImMessageType> = new Map(
  Object.entries(wireNames).map(([type, name]) => [name, Number(type) as ImMessageType]),
);

export function transportConversationType(kind: ImConversationKind): 'PERSON' | 'GROUP' {
  return kind === 'group' ? 'GROUP' : 'PERSON';
}

/** Throws an error code for an envelope that breaks a rule; nothing of it is mended. */
export function mapTransportMessage(
  envelope: ImTransportEnvelope,
  currentUserId: string,
): ImTransportMessage {
  const { content, objectName, messageSeq, senderId, clientMessageId, deliveryStatus } = envelope;
  // It is called for its check and not for its result. It comes first because the steps below read
  // the content's fields and serialise it, so a bad content is reported before a bad envelope.
  transportContentBytes(content);
  if (!isMessageEnvelope(envelope)) throw new Error('IM_MESSAGE_ENVELOPE_INVALID');
  const sentTime = readTransportTime(envelope.sentAt);
  // The range is negated as a whole so that NaN is refused too: both comparisons are false for it,
  // and `sentTime < 0 || sentTime > LATEST_DATE` would let it pass.
  if (!(sentTime >= 0 && sentTime <= LATEST_DATE)) throw new Error('IM_MESSAGE_TIME_INVALID');
  const isOwn = senderId === currentUserId;
  // A sequence of 0 counts as sending even when no delivery status came with the message.
  const isSending = deliveryStatus === 'sending' || messageSeq === 0;
  // `fields` and the content in `pendingTransport` are the envelope's own object and not copies,
  // so a later change to it would show in both, while `rawData` keeps the text as it was.
  return {
    ...contentFields(content),
    messageType: envelope.recalled === true ? ImMessageType.RECALL : messageTypeOf(objectName),
    conversationType: CONVERSATION_TYPES[envelope.conversationType],
    targetId: envelope.targetId,
    senderUserId: senderId,
    senderDisplay: parseImMessageSenderDisplay(envelope.senderDisplay, senderId),
    messageUId: envelope.messageId,
    messageSeq,
    clientMessageId,
    sentTime,
    text: textOrNone(content.content) ?? textOrNone(content.text),
    messageIdentifier: objectName,
    objectName,
    rawData: JSON.stringify(content),
    fields: content,
    direction: isOwn ? ImMessageDirection.SEND : ImMessageDirection.RECEIVE,
    pendingTransport:
      isOwn && clientMessageId && isSending ? { clientMessageId, objectName, content } : undefined,
    sentStatus: sentStatusOf(deliveryStatus, isSending),
  };
}

function isMessageEnvelope(envelope: ImTransportEnvelope): boolean {
  // An empty client id passes like an absent one. It is falsy, so such a message gets no
  // `pendingTransport`.
  const { clientMessageId } = envelope;
  return (
    isTransportId(envelope.messageId) &&
    isTransportId(envelope.senderId) &&
    isTransportId(envelope.targetId) &&
    isTransportId(envelope.objectName) &&
    isTransportConversationType(envelope.conversationType) &&
    isTransportCount(envelope.messageSeq) &&
    (clientMessageId === undefined || clientMessageId === '' || isTransportId(clientMessageId))
  );
}

function messageTypeOf(objectName: string): ImMessageType {
  // An unlisted name is no error: `RC:GrpNtf`, for example, becomes a custom message.
  return TYPES_BY_WIRE_NAME.get(objectName) ?? ImMessageType.NATIVE_CUSTOM;
}

function sentStatusOf(deliveryStatus: string | undefined, isSending: boolean): ImSentStatus {
  // Failure is tested first, so a failed message whose sequence is 0 becomes FAILED and not
  // SENDING.
  if (deliveryStatus === 'failed') return ImSentStatus.FAILED;
  return isSending ? ImSentStatus.SENDING : ImSentStatus.SENT;
}

/** What the app reads of a content that has passed the budget; all else stays in `fields`. */
export function contentFields(content: ImMessageContent): ImContentFields {
  // Values are checked but not converted: a duration of '3' is left out, not turned into the
  // number 3.
  return {
    content: textOrNone(content.content),
    data: textOrNone(content.data),
    extra: textOrNone(content.extra),
    name: textOrNone(content.name),
    file: fileIdOrNone(content.file),
    mediaId: fileIdOrNone(content.mediaId),
    remote: remoteOrNone(content.remote),
    duration: numberOrNone(content.duration),
    size: numberOrNone(content.size),
    mentionedInfo: mentionedInfoOrNone(content.mentionedInfo),
    referenceMessage: referenceOrNone(content.referenceMessage),
  };
}

function fileIdOrNone(value: unknown): string | undefined {
  return isMediaFileId(value) ? value : undefined;
}

function remoteOrNone(value: unknown): string | undefined {
  const url = typeof value === 'string' ? parseUrl(value) : null;
  // An address with a login or a fragment is refused before its protocol is looked at.
  if (!url || url.username || url.password || url.hash) return undefined;
  // The service's own address needn't be secure, where one is set for trials.
  const isAccepted =
    url.protocol === 'https:' || url.origin === parseUrl(getAppApiBaseUrl())?.origin;
  return isAccepted ? url.href : undefined;
}

function mentionedInfoOrNone(value: unknown): ImMentionedInfo | undefined {
  if (!isRecord(value)) return undefined;
  const { type, userIdList } = value;
  // A mention is taken whole or not at all. A list of 'a' and 1 gives undefined, not a shortened
  // list, whereas a missing list is accepted for either type.
  if (type !== ImMentionedType.ALL && type !== ImMentionedType.PART) return undefined;
  if (userIdList !== undefined && !isTextList(userIdList)) return undefined;
  return { type, userIdList, mentionedContent: textOrNone(value.mentionedContent) };
}

function isTextList(value: unknown): value is readonly string[] {
  // An empty list passes, as `every` is true for it.
  return Array.isArray(value) && value.every((item) => typeof item === 'string');
}

function referenceOrNone(value: unknown): ImReferencedMessage | undefined {
  // A quote inside the quote comes back here through `contentFields`, and the descent ends at the
  // first one that is no record. A quote's text is taken from `content` alone, without the
  // fallback to `text` that a message has.
  if (!isRecord(value)) return undefined;
  return {
    ...contentFields(value),
    text: textOrNone(value.content),
    senderUserId: textOrNone(value.senderUserId),
    messageUId: textOrNone(value.messageUId),
    messageType: isMessageType(value.messageType) ? value.messageType : ImMessageType.UNKNOWN,
  };
}

function isMessageType(value: unknown): value is ImMessageType {
  // The type comes from the content and may be any value, so a number outside the list counts as
  // unknown.
  return typeof value === 'number' && MESSAGE_TYPES.includes(value);
}

/** Throws an error code, also for a latest message that breaks a rule. */
export function mapTransportConversation(
  envelope: ImTransportConversationEnvelope,
  currentUserId: string,
): ImTransportConversation {
  const { targetId, conversationType, latest } = envelope;
  if (!isTransportId(targetId) || !isTransportConversationType(conversationType)) {
    throw new Error('IM_CONVERSATION_ENVELOPE_INVALID');
  }
  const topics = mapTopics(envelope);
  // An absent latest message is fine, but null is not: its target reads as undefined, which
  // differs from the checked id, and the `||` stops before null is read a second time.
  const isForeign =
    latest !== undefined &&
    (latest?.targetId !== targetId || latest.conversationType !== conversationType);
  if (isForeign) throw new Error('IM_CONVERSATION_MESSAGE_SCOPE_INVALID');
  // A missing mention count becomes 0, and an absent latest message stays undefined. Only a
  // `muted` of exactly true gives level 1.
  return {
    targetId,
    conversationType: CONVERSATION_TYPES[conversationType],
    unreadCount: envelope.unreadCount,
    readSeq: envelope.readSeq,
    mentionedCount: envelope.mentionCount ?? 0,
    top: envelope.pinned,
    notificationLevel: envelope.muted === true ? 1 : 0,
    lastMessage: latest && mapTransportMessage(latest, currentUserId),
    ...topics,
  };
}
