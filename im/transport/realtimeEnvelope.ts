/*
 * Turns a frame of the realtime connection into the envelope that the rest of the messaging code
 * reads. The payload is parsed from JSON and checked field by field, and the frame fills in the
 * chat, client id and time where the payload lacks them. Any failed check ends in null instead of
 * an error.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { RealtimeMessage } from '@/platform/realtime/types';
import { transportContentBytes } from '../model/contentBudget';
import { parseImMessageSenderDisplay } from '../model/senderDisplay';
import type { ImTransportConversationType, ImTransportEnvelope } from '../model/transportEnvelope';
import {
  isTransportConversationType,
  isTransportCount,
  isTransportId,
} from '../model/transportFields';

const PERSON_CHANNEL = 1;
/**
 * The pattern that shortens `targetId` below spells this prefix again; the two must change
 * together.
 */
const LIVE_ROOM = 'live:';

/** Null for a message that no sound client sends: it is dropped without a word. */
export function readRealtimeEnvelope(message: RealtimeMessage): ImTransportEnvelope | null {
  // Sender and sequence are taken from the frame alone; a payload that names others has no say.
  const { sequence, senderId, clientNumber, channelId, sentAt } = message;
  const payload = parseJson(message.payload);
  if (!isRecord(payload)) return null;
  // The default steps in only for a missing type. An unknown one, such as 'CHANNEL', stays and
  // fails the check below.
  const { messageId, objectName, content, conversationType = channelTypeOf(message) } = payload;
  const isSound =
    isTransportId(messageId) &&
    isTransportId(objectName) &&
    isTransportId(senderId) &&
    isTransportCount(sequence) &&
    isTransportConversationType(conversationType);
  if (!isSound || !isAffordable(content)) return null;
  // The frame counts in seconds, the envelope in milliseconds: 1767225600 becomes 1767225600000. A
  // number or text in the payload is kept as it is.
  return {
    messageId,
    objectName,
    content,
    conversationType,
    senderId,
    messageSeq: sequence,
    senderDisplay: parseImMessageSenderDisplay(payload.senderDisplay, senderId),
    clientMessageId: textOr(payload.clientMessageId, clientNumber),
    targetId: textOr(payload.targetId, channelId.replace(/^live:/, '')),
    sentAt:
      typeof payload.sentAt === 'number' ? payload.sentAt : textOr(payload.sentAt, sentAt * 1000),
  };
}

function channelTypeOf({ channelId, channelType }: RealtimeMessage): ImTransportConversationType {
  if (channelType === PERSON_CHANNEL) return 'PERSON';
  return channelId.startsWith(LIVE_ROOM) ? 'CHATROOM' : 'GROUP';
}

function isAffordable(content: unknown): content is Record<string, unknown> {
  // Called for its error alone: content over the budget throws, and the count itself isn't needed.
  try {
    transportContentBytes(content);
    return true;
  } catch {
    return false;
  }
}

function textOr<T>(value: unknown, otherwise: T): string | T {
  return typeof value === 'string' ? value : otherwise;
}
