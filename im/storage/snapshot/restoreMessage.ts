/*
 * Rebuilds a message from its stored form, which is treated as unknown input. The basic fields
 * decide whether it is a message at all. Cards and pending transport are then parsed again, and
 * one that fails is dropped without costing the message. The raw record comes last, because it is
 * put together from the delivery and transport as corrected before.
 */
import { isRecord } from '@/api/isRecord';
import { parseContactCard } from '@/im/model/cards/contactCard';
import { parseLiveRoomCard } from '@/im/model/cards/liveRoomCard';
import { parseMarudoPurchaseAnnouncement } from '@/im/model/cards/purchaseAnnouncement';
import { parseRedPacketCard, redPacketMatchesConversation } from '@/im/model/cards/redPacketCard';
import { conversationType } from '@/im/model/conversationKey';
import { isOneOf } from '@/im/model/fieldChecks';
import { parseGovernanceOperationId } from '@/im/model/groups/governanceMessageOperation';
import { ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { parseNativeImSystemEvent } from '@/im/model/systemEvents';
import type { ImPendingTransport } from '@/im/model/transportMessage';
import type { PersistedNativeImMessage } from './persistMessage';

const MEDIA_TYPES = {
  image: ImMessageType.IMAGE,
  video: ImMessageType.SIGHT,
  voice: ImMessageType.VOICE,
  file: ImMessageType.FILE,
} as const;

/** Undefined for what is no message. One whose sending the end of the app cut off has failed. */
export function restoreMessage(value: unknown): NativeImMessage | undefined {
  if (!isMessage(value)) return undefined;
  // `persistMessage` lifted the number out of the raw record; here it goes back there instead of
  // staying a field.
  const { messageSeq, ...stored } = value;
  // Later entries win, so the undefined that `restoreCards` gives for a rejected card replaces the
  // stored one.
  const message: Omit<NativeImMessage, 'raw'> = {
    ...stored,
    ...restoreCards(stored),
    delivery: stored.delivery === 'sending' ? 'failed' : stored.delivery,
    pendingTransport: parsePendingTransport(stored.pendingTransport),
    rawSource: 'cache',
  };
  return { ...message, raw: restoreRaw(message, messageSeq) };
}

function isMessage(value: unknown): value is PersistedNativeImMessage {
  // `Number.isFinite` turns away NaN, infinities and numbers stored as text, which would upset the
  // sorting by `sentTime`.
  return (
    isRecord(value) &&
    typeof value.id === 'string' &&
    typeof value.targetId === 'string' &&
    typeof value.senderUserId === 'string' &&
    typeof value.text === 'string' &&
    typeof value.outgoing === 'boolean' &&
    Number.isFinite(value.sentTime) &&
    isOneOf(value.conversationKind, ['group', 'private']) &&
    isOneOf(value.delivery, ['sending', 'failed', 'sent'])
  );
}

/** Cards are shown only where they may stand, and only as this version knows them. */
function restoreCards(stored: PersistedNativeImMessage): Partial<NativeImMessage> {
  const { recalled, system, mediaKind, conversationKind } = stored;
  const redPacket = parseRedPacketCard(stored.redPacket);
  const isNotice = !recalled && system && conversationKind === 'group';
  // Notice and bubble exclude each other through `system`. A recalled message, a non-system one
  // with media and a system one in a private chat are neither, and lose all their cards.
  const isBubble = !recalled && !system && !mediaKind;
  const isInPlace = isBubble && redPacket && redPacketMatchesConversation(redPacket, stored);
  // A red packet that can't be parsed turns the message into a system message with a placeholder
  // text. One that parses but stands in the wrong place loses just the card and keeps its text.
  // The tests above went by the stored `system`, so the placeholder isn't treated as a notice.
  return {
    ...(stored.redPacket && !redPacket && !recalled && { system: true, text: '[暂不支持的消息]' }),
    redPacket: isInPlace ? redPacket : undefined,
    contactCard: isBubble ? parseContactCard(stored.contactCard) : undefined,
    liveRoomCard: isBubble ? parseLiveRoomCard(stored.liveRoomCard) : undefined,
    systemEvent: isNotice ? parseNativeImSystemEvent(stored.systemEvent) : undefined,
    governanceOperationId: isNotice
      ? parseGovernanceOperationId(stored.governanceOperationId)
      : undefined,
    marudoPurchase: isNotice ? parseMarudoPurchaseAnnouncement(stored.marudoPurchase) : undefined,
  };
}

function parsePendingTransport(value: unknown): ImPendingTransport | undefined {
  // If one of these is missing, the transport is dropped as a whole. What is inside `content`
  // isn't looked at.
  const isValid =
    isRecord(value) &&
    typeof value.clientMessageId === 'string' &&
    typeof value.objectName === 'string' &&
    isRecord(value.content);
  return isValid ? (value as unknown as ImPendingTransport) : undefined;
}

function restoreRaw(
  message: Omit<NativeImMessage, 'raw'>,
  messageSeq: number | undefined,
): NativeImMessage['raw'] {
  const { recalled, mediaKind, pendingTransport } = message;
  // Without a media kind the type is TEXT, for cards and notices as well. A recall comes before
  // both: a recalled image becomes RECALL, not IMAGE.
  const contentType = mediaKind ? MEDIA_TYPES[mediaKind] : ImMessageType.TEXT;
  // 'sending' has become 'failed' by now, so what isn't failed here was sent. The client id falls
  // back to that of the transport.
  return {
    messageType: recalled ? ImMessageType.RECALL : contentType,
    conversationType: conversationType(message.conversationKind),
    targetId: message.targetId,
    senderUserId: message.senderUserId,
    sentTime: message.sentTime,
    messageUId: message.messageUId,
    messageSeq,
    messageId: message.sdkMessageId,
    clientMessageId: message.clientMessageId ?? pendingTransport?.clientMessageId,
    pendingTransport,
    sentStatus: message.delivery === 'failed' ? ImSentStatus.FAILED : ImSentStatus.SENT,
  };
}
