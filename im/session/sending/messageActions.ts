/*
 * Recalls and deletes single messages, then brings the store into line. Both actions look the
 * message up among those held for its chat and quietly do nothing without it or without a session.
 * A recall enters the store the way an incoming message does, while a delete takes the row out
 * directly. If the session has changed during the wait for the service, neither touches the store.
 */
import {
  conversationKey,
  conversationType,
  type ImConversationKind,
} from '@/im/model/conversationKey';
import { ImMessageType } from '@/im/model/imEnums';
import { canRecallMessage, isLegacyMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { deleteImMessage, recallImMessage } from '@/im/transport/messageActions';
import { receiveNativeImMessages } from '../incoming/incomingMerge';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImSession, isNativeImSessionCurrent } from '../sessionCapture';
import { discardUnsentRow } from './discardUnsentRow';
import { removeMessage } from './removeMessage';
import { mayManageChat, refusal } from './sendRules';

export function createNativeImMessageActions(
  writer: NativeImWriter,
): Pick<NativeImOperations, 'recallMessage' | 'deleteMessage'> {
  const { session } = writer.getState();
  // Recalls under way, by session generation, chat and message. A second request for the same one
  // returns at once instead of reaching the service twice.
  const recalls = new Set<string>();

  // Legacy messages count as not found, so neither action touches them.
  function find(kind: ImConversationKind, targetId: string, messageId: string) {
    const messages = writer.getState().messages.get(conversationKey(kind, targetId));
    const message = messages?.find(({ id }) => id === messageId);
    return message && isLegacyMessage(message) ? undefined : message;
  }

  async function recall(
    message: NativeImMessage,
    userId: string,
    isCurrent: () => boolean,
  ): Promise<void> {
    const copy = recallableCopy(message);
    // A copy that is already a recall notice isn't sent again; it only has to be shown.
    const isRecalled = copy.messageType === ImMessageType.RECALL;
    const recalled = isRecalled ? copy : await recallImMessage(copy, userId);
    if (!isCurrent()) return;
    const notice = toNativeImMessage(recalled, userId);
    // An answer that doesn't read as a recall is refused before anything reaches the store, so the
    // message stays as it was.
    if (!notice?.recalled) throw refusal('social.messageRecallUnavailable');
    const delivery = {
      message: notice,
      currentUserId: userId,
      authoritativeHistory: false,
      includeConversation: true,
      pendingGroupMention: false,
    };
    receiveNativeImMessages([delivery], writer);
  }

  return {
    recallMessage: async (kind, targetId, messageId) => {
      const owner = captureNativeImSession(session);
      const message = find(kind, targetId, messageId);
      if (!owner || !message) return;
      const isManager = mayManageChat(writer.getState(), kind, targetId);
      if (!canRecallMessage(message, owner.userId, isManager)) {
        throw refusal('social.messageRecallUnavailable');
      }
      const recallKey = [owner.generation, conversationKey(kind, targetId), messageId].join(':');
      if (recalls.has(recallKey)) return;
      recalls.add(recallKey);
      try {
        await recall(message, owner.userId, () => isNativeImSessionCurrent(session, owner));
      } catch (error) {
        // The answer was lost, but everybody was told already.
        if (!find(kind, targetId, messageId)?.recalled) throw error;
      } finally {
        // Happens after a failure too, or the message could not be recalled again in this session.
        recalls.delete(recallKey);
      }
    },

    deleteMessage: async (kind, targetId, messageId) => {
      const owner = captureNativeImSession(session);
      const message = find(kind, targetId, messageId);
      // A message on its way is left alone, since its sending still has to report to the row.
      if (!owner || !message || message.delivery === 'sending') return;
      const { messageUId, delivery } = message;
      // Without a `messageUId` there is nothing to name to the service, so a row that never got
      // one is removed here only.
      if (messageUId) await deleteImMessage(kind, targetId, { messageUId }, owner.userId);
      if (!isNativeImSessionCurrent(session, owner)) return;
      if (delivery === 'failed') discardUnsentRow(message, owner.userId);
      removeMessage(writer, message);
    },
  };
}

/** The service's copy of a message that is on the service. */
function recallableCopy(message: NativeImMessage): ImTransportMessage {
  // `raw` is what goes to the service, so it must agree with the row on chat type, chat and
  // sender. If the row belonged to one chat and `raw` named another, the recall would be aimed at
  // the wrong chat.
  const { raw, conversationKind, targetId, senderUserId } = message;
  const isSame =
    raw.conversationType === conversationType(conversationKind) &&
    raw.targetId === targetId &&
    raw.senderUserId === senderUserId;
  if (!isSame) throw refusal('social.messageRecallUnavailable');
  return raw;
}
