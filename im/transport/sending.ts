import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { type ContactCard, encodeContactCard } from '@/im/model/cards/contactCard';
import { encodeLiveRoomCard, type LiveRoomCard } from '@/im/model/cards/liveRoomCard';
import { conversationType, type ImConversationKind } from '@/im/model/conversationKey';
import { ImConversationType, ImMessageType } from '@/im/model/imEnums';
import type { ImReferencedMessage, ImTransportMessage } from '@/im/model/transportMessage';
import { requireImOwner } from './engineOwner';
import { dispatchImChatroomMessage } from './liveChatrooms';
import { buildGroupMentionInfo } from './mentionInfo';
import { messageIndexKey } from './messageIndex';
import { prepareTransportAttachment } from './prepareAttachment';
import { messageIndex } from './rememberMessage';
import { type OnMessageChanged, sendTransportEntity, withPendingTransport } from './sendEntity';

export interface ImTextRequest {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly senderUserId: string;
  readonly text: string;
  /** The message that this one answers. */
  readonly referenceMessage?: ImTransportMessage;
  /** Both count in groups only. */
  readonly mentionedUserIds?: readonly string[];
  readonly mentionedAll?: boolean;
  readonly contactCard?: ContactCard;
  readonly liveRoomCard?: LiveRoomCard;
}

export interface ImAttachmentRequest {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** Who sends: it fails when the engine works for another user by now. */
  readonly expectedUserId: string;
  readonly onMessageChanged?: OnMessageChanged;
  readonly attachment: ImAttachment;
  /** That of the row which shows the attachment already. */
  readonly clientMessageId?: string;
}

/** A text as `sendImMessage` takes it. Throws when it is too long. */
export function createImText(request: ImTextRequest): ImTransportMessage {
  const { kind, targetId, senderUserId, text, referenceMessage } = request;
  const { mentionedUserIds, mentionedAll } = request;
  return withPendingTransport({
    messageType: referenceMessage ? ImMessageType.REFERENCE : ImMessageType.TEXT,
    conversationType: conversationType(kind),
    targetId,
    senderUserId,
    text,
    referenceMessage: referenceMessage && toReference(referenceMessage),
    mentionedInfo:
      kind === 'group' ? buildGroupMentionInfo(text, mentionedUserIds, mentionedAll) : undefined,
    extra: encodeCard(request),
  });
}

export async function sendImAttachment(request: ImAttachmentRequest): Promise<ImTransportMessage> {
  const { kind, targetId, attachment, clientMessageId } = request;
  const owner = requireImOwner(request.expectedUserId);
  const fields = await prepareTransportAttachment(attachment, owner.signal);
  owner.requireCurrent();
  const entity: ImTransportMessage = {
    ...fields,
    clientMessageId,
    conversationType: conversationType(kind),
    targetId,
    senderUserId: owner.userId,
  };
  return sendTransportEntity(entity, owner, request.onMessageChanged);
}

/** Sends a message, perhaps once more: it arrives once. */
export async function sendImMessage(
  message: ImTransportMessage,
  userId: string,
  onChanged?: OnMessageChanged,
): Promise<ImTransportMessage> {
  return sendTransportEntity(message, requireImOwner(userId), onChanged);
}

/** Forgets an unsent message that its user deletes; else it would go on taking one of their places. */
export function discardUnsentImMessage(message: ImTransportMessage, userId: string): void {
  requireImOwner(userId);
  discard(message);
}

function discard(message: ImTransportMessage): void {
  const key = messageIndexKey(message);
  if (messageIndex.get(key)?.pendingTransport) messageIndex.delete(key);
}

/** Writes a comment in a live room, where it shows as soon as the service has taken it. */
export async function sendImLiveChatroomText(
  roomId: string,
  text: string,
  userId: string,
): Promise<void> {
  const owner = requireImOwner(userId);
  const entity: ImTransportMessage = {
    conversationType: ImConversationType.CHATROOM,
    targetId: roomId,
    senderUserId: owner.userId,
    messageType: ImMessageType.TEXT,
    text,
  };
  let known = entity;
  const onChanged = (message: ImTransportMessage) => {
    known = message;
  };
  try {
    dispatchImChatroomMessage(await sendTransportEntity(entity, owner, onChanged));
  } finally {
    // An unsent comment is shown nowhere, so nobody could delete it.
    discard(known);
  }
}

/** Without what repeats the content, or never leaves this device. */
function toReference(message: ImTransportMessage): ImReferencedMessage {
  const { rawData, fields, originalMessage, pendingTransport, ...reference } = message;
  return { ...reference, messageType: message.messageType ?? ImMessageType.UNKNOWN };
}

function encodeCard({ contactCard, liveRoomCard }: ImTextRequest): string | undefined {
  if (contactCard) return encodeContactCard(contactCard);
  return liveRoomCard && encodeLiveRoomCard(liveRoomCard);
}
