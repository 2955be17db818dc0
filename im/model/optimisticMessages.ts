/*
 * Builds the message that a chat shows while its content is still being sent. Both exported
 * functions take the common fields from one helper and add their own content to them. Nothing is
 * stored or sent here, and each call reads the clock and draws new random characters, so equal
 * drafts still give separate messages.
 */
import { clock } from '@/platform/clock/clock';
import type { ImAttachment } from './attachmentPolicy';
import { attachmentText } from './attachmentText';
import type { ContactCard } from './cards/contactCard';
import type { LiveRoomCard } from './cards/liveRoomCard';
import { conversationType, type ImConversationKind } from './conversationKey';
import type { NativeImMessage, NativeImReply } from './nativeImMessage';

interface Draft {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly senderUserId: string;
}

interface TextDraft extends Draft {
  readonly text: string;
  readonly reply?: NativeImReply;
  readonly contactCard?: ContactCard;
  readonly liveRoomCard?: LiveRoomCard;
}

/** Stands in the chat from the moment the user sends, until the transport reports the message. */
export function createOptimisticMessage(draft: TextDraft): NativeImMessage {
  const { text, reply, contactCard, liveRoomCard } = draft;
  return { ...sendingMessage(draft), text, reply, contactCard, liveRoomCard };
}

export function createOptimisticAttachmentMessage(
  draft: Draft & { readonly attachment: ImAttachment },
): NativeImMessage {
  const { attachment } = draft;
  const { kind, uri, name, duration } = attachment;
  return {
    ...sendingMessage(draft),
    text: attachmentText(kind, name, duration),
    mediaKind: kind,
    pendingAttachment: attachment,
    // The service's copy of the message carries it, too, and so takes this one's place.
    clientMessageId: `media-${clock.now()}-${randomDigits()}`,
    mediaUri: uri,
    fileName: name,
    duration,
  };
}

function sendingMessage({ kind, targetId, senderUserId }: Draft): Omit<NativeImMessage, 'text'> {
  const sentTime = clock.now();
  // Messages made within one millisecond share their time, so the random part has to keep their
  // ids apart.
  return {
    id: `local:${sentTime}:${randomDigits().slice(0, 6)}`,
    conversationKind: kind,
    targetId,
    senderUserId,
    sentTime,
    outgoing: true,
    delivery: 'sending',
    raw: { conversationType: conversationType(kind), targetId, senderUserId },
  };
}

/**
 * Base 36 gives digits and lower-case letters, and the cut drops the leading "0.": 0.5 is written
 * "0.i" and returns "i", so the length varies.
 */
function randomDigits(): string {
  return Math.random().toString(36).slice(2);
}
