/*
 * Sends a failed message of the user again from what its row has kept. The returned function finds
 * the row, lets one retry of it run at a time and passes it to retry, which picks the way: upload
 * the attachment again, send the kept transport content again, or just put the sent message in the
 * row's place. Both ways of sending go through deliver, which checks the session and the row once
 * more before the row shows as being sent.
 */
import {
  conversationKey,
  conversationType,
  type ImConversationKind,
} from '@/im/model/conversationKey';
import { ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { contentFields } from '@/im/model/wireMapping';
import { prepareImPrivateMessage } from '@/im/requests/privateConversations';
import type { OnMessageChanged } from '@/im/transport/sendEntity';
import { sendImAttachment, sendImMessage } from '@/im/transport/sending';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImSession, isNativeImSessionCurrent } from '../sessionCapture';
import { deliverRow } from './deliverRow';
import type { OutgoingRows } from './outgoingRows';
import { refusal } from './sendRules';

interface Sender {
  readonly userId: string;
  readonly isCurrent: () => boolean;
}

/**
 * Types that may go out again. The element type allows undefined so that a message without a type
 * can be looked up too; it isn't found and so is refused.
 */
const SENDABLE: readonly (ImMessageType | undefined)[] = [
  ImMessageType.TEXT,
  ImMessageType.REFERENCE,
  ImMessageType.IMAGE,
  ImMessageType.SIGHT,
  ImMessageType.VOICE,
  ImMessageType.FILE,
];

/** Sends a message again that failed, under the same id: the other side has it once. */
export function createRetryMessage(
  writer: NativeImWriter,
  rows: OutgoingRows,
): NativeImOperations['retryMessage'] {
  const { session } = writer.getState();
  // Keys of the retries under way, shared by all calls of the function returned below.
  const running = new Set<string>();

  // Reads the store anew at each call, which is how deliver notices that a row has gone.
  function find(kind: ImConversationKind, targetId: string, messageId: string) {
    const messages = writer.getState().messages.get(conversationKey(kind, targetId));
    return messages?.find(({ id }) => id === messageId);
  }

  async function deliver(
    row: NativeImMessage,
    { userId, isCurrent }: Sender,
    send: (onChanged: OnMessageChanged) => Promise<ImTransportMessage>,
  ): Promise<boolean> {
    // If this throws, the row hasn't been touched and still counts as failed, so the user can try
    // again.
    if (row.conversationKind === 'private') await prepareImPrivateMessage(row.targetId);
    // The user may have deleted it meanwhile.
    if (!isCurrent() || !find(row.conversationKind, row.targetId, row.id)) return false;
    rows.update(row, { delivery: 'sending' });
    const createResultError = () => refusal('social.messageRetryFailed');
    return deliverRow({ row, userId, rows, isCurrent, createResultError, send });
  }

  async function retry(row: NativeImMessage, sender: Sender): Promise<boolean> {
    const { userId } = sender;
    const { conversationKind: kind, targetId, clientMessageId, pendingAttachment } = row;
    // Just the user's own messages qualify; what others wrote, or the system, is refused with an
    // error.
    if (!row.outgoing || row.senderUserId !== userId || row.system) {
      throw refusal('social.messageRetryUnavailable');
    }
    // Kept transport content means that the upload got through. Without it a pending attachment
    // starts over from the file, under the same client id.
    const isUploaded = (row.pendingTransport ?? row.raw.pendingTransport) !== undefined;
    if (pendingAttachment && !isUploaded) {
      const attachment = { kind, targetId, attachment: pendingAttachment, clientMessageId };
      return deliver(row, sender, (onMessageChanged) =>
        sendImAttachment({ ...attachment, expectedUserId: userId, onMessageChanged }),
      );
    }
    const message = rebuildTransportMessage(row, userId);
    // A message without a status counts as failed and may go out.
    const { sentStatus = ImSentStatus.FAILED } = message;
    // The service already has it, so the row is exchanged for the sent message and nothing is
    // sent. The result is false, as this call delivered nothing.
    if (row.sdkMessageId && sentStatus >= ImSentStatus.SENT) {
      const sent = toNativeImMessage(message, userId);
      if (sent) rows.commit(sent, row);
      return false;
    }
    if (sentStatus === ImSentStatus.SENDING) throw refusal('social.messageStillSending');
    return deliver(row, sender, (onChanged) => sendImMessage(message, userId, onChanged));
  }

  return async (kind, targetId, messageId) => {
    const owner = captureNativeImSession(session);
    const key = conversationKey(kind, targetId);
    const row = find(kind, targetId, messageId);
    if (!owner || row?.delivery !== 'failed' || row.historySource === 'rongcloud') return false;
    // The generation is part of the key, so a retry left over from an earlier session doesn't
    // block one in the present session.
    const retryKey = [owner.generation, owner.userId, key, messageId].join(':');
    if (running.has(retryKey)) return false;
    running.add(retryKey);
    try {
      const isCurrent = () => isNativeImSessionCurrent(session, owner);
      // The await matters: with a plain return, finally would drop the key while the retry still
      // runs, and a second tap would send in parallel.
      return await retry(row, { userId: owner.userId, isCurrent });
    } finally {
      running.delete(retryKey);
    }
  };
}

/** Exactly what the first try sent. */
function rebuildTransportMessage(row: NativeImMessage, userId: string): ImTransportMessage {
  const { raw, conversationKind, targetId } = row;
  const pendingTransport = row.pendingTransport ?? raw.pendingTransport;
  if (!pendingTransport) throw refusal('social.messageRetryUnavailable');
  const { content, clientMessageId } = pendingTransport;
  const fields = contentFields(content);
  // Later fields win: those read from the kept content replace raw's, and the kept client id
  // replaces both.
  const message = {
    ...raw,
    ...fields,
    // The stored row doesn't tell an answer from another text.
    messageType: fields.referenceMessage ? ImMessageType.REFERENCE : raw.messageType,
    text: fields.content ?? raw.text,
    clientMessageId,
    pendingTransport,
  };
  // The rebuilt message must still belong to the row's chat and to this user. A missing sender is
  // accepted, another one is not.
  const isSendable =
    message.targetId === targetId &&
    message.conversationType === conversationType(conversationKind) &&
    (!message.senderUserId || message.senderUserId === userId) &&
    SENDABLE.includes(message.messageType);
  if (!isSendable) throw refusal('social.messageRetryUnavailable');
  return message;
}
