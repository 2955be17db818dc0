import { transportContentBytes } from '@/im/model/contentBudget';
import { ImConversationType, ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { ImPendingTransport, ImTransportMessage } from '@/im/model/transportMessage';
import { wireNames } from '@/im/model/wireMapping';
import { sendTransportMessage } from '@/im/requests/transportRequests';
import { clock } from '@/platform/clock/clock';
import { readAcknowledgement } from './acknowledgement';
import type { ImEngineOwner } from './engineOwner';
import { encodeOutboundContent } from './outboundContent';
import { messageIndex, rememberMessage } from './rememberMessage';

/** Hears of each state of a message that is being sent. */
export type OnMessageChanged = (message: ImTransportMessage) => void;

const WIRE_NAMES: Readonly<Partial<Record<ImMessageType, string>>> = wireNames;

/**
 * Sends a message once, and gives it as it is known afterwards. Its row, each new try and the copy that
 * comes back over the socket meet on one id, so that a lost answer makes no second message.
 */
export async function sendTransportEntity(
  entity: ImTransportMessage,
  owner: ImEngineOwner,
  onChanged: OnMessageChanged = () => {},
): Promise<ImTransportMessage> {
  owner.requireCurrent();
  if (entity.senderUserId && entity.senderUserId !== owner.userId) {
    throw new Error('NATIVE_IM_IDENTITY_STALE');
  }
  const sending = withPendingTransport(entity);
  const { clientMessageId, pendingTransport } = sending;

  const keep = (outcome: ImTransportMessage) => {
    const kept = rememberMessage({ ...sending, ...outcome });
    onChanged(kept);
    return kept;
  };
  const stored = rememberMessage({ ...sending, sentStatus: ImSentStatus.SENDING });
  if (stored.sentStatus === ImSentStatus.SENT) return stored;
  onChanged(stored);
  try {
    const message = { ...pendingTransport, ...wireTarget(entity) };
    const answer = await sendTransportMessage(message, owner.signal);
    owner.requireCurrent();
    return keep(readAcknowledgement(answer, clientMessageId));
  } catch (error) {
    const isDiscarded = !messageIndex.getByLocalId(stored.messageId ?? 0);
    if (!owner.isCurrent() || isDiscarded) throw error;
    const kept = keep({ sentStatus: ImSentStatus.FAILED });
    // The answer got lost, but the message itself has come back.
    if (kept.sentStatus === ImSentStatus.SENT) return kept;
    throw error;
  }
}

/** The message with what goes over the wire: each new try sends exactly the same. */
export function withPendingTransport(entity: ImTransportMessage) {
  const clientMessageId = entity.clientMessageId || newClientMessageId();
  const pendingTransport: ImPendingTransport = entity.pendingTransport ?? {
    clientMessageId,
    objectName: objectNameOf(entity),
    content: encodeOutboundContent(entity),
  };
  transportContentBytes(pendingTransport.content);
  if (pendingTransport.clientMessageId !== clientMessageId) {
    throw new Error('IM_MESSAGE_RETRY_ID_MISMATCH');
  }
  return { ...entity, clientMessageId, pendingTransport };
}

function newClientMessageId(): string {
  return `msg-${clock.now()}-${Math.random().toString(36).slice(2)}`;
}

function objectNameOf({ messageType, messageIdentifier }: ImTransportMessage): string {
  return WIRE_NAMES[messageType ?? ImMessageType.UNKNOWN] ?? (messageIdentifier || 'Message');
}

function wireTarget({ conversationType, targetId = '' }: ImTransportMessage) {
  if (conversationType === ImConversationType.CHATROOM) {
    return { targetId, conversationType: 'CHATROOM' } as const;
  }
  const isGroup = conversationType === ImConversationType.GROUP;
  return { targetId, conversationType: isGroup ? 'GROUP' : 'PERSON' } as const;
}
