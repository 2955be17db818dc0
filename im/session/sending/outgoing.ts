/*
 * Sends texts, cards and attachments for the signed-in user, and pins chats. A send captures the
 * session, runs the rules of sendRules, which throw while the list is still untouched, and then
 * adds a row to the store through the writer. That row goes to deliverNewRow together with a
 * function that does the actual sending and a test of whether the session is still the same.
 * Retrying is built here too and gets the same rows, so first and later tries change a row in the
 * same way. Pinning works the other way round: the service is asked first, and the store changes
 * afterwards.
 */
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { FIXED_ERROR_TEXTS } from '@/im/model/fixedErrorTexts';
import { ImMessageType } from '@/im/model/imEnums';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import {
  createOptimisticAttachmentMessage,
  createOptimisticMessage,
} from '@/im/model/optimisticMessages';
import { localImMessageSendPolicyErrorKey } from '@/im/model/sendPolicy';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { getImMessageByUid, setImConversationPinned } from '@/im/transport/messageActions';
import { createImText, sendImAttachment, sendImMessage } from '@/im/transport/sending';
import { changeNativeImConversation } from '../conversationRecord';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  requireNativeImSession,
} from '../sessionCapture';
import { deliverNewRow } from './deliverRow';
import { createOutgoingRows, transportPatch } from './outgoingRows';
import { createRetryMessage } from './retryMessage';
import {
  mayManageChat,
  mentionedUsers,
  refusal,
  requireCard,
  requireConnection,
  requireRepliable,
  requireSendableAttachment,
  requireSendableText,
} from './sendRules';

type OutgoingOperations = Pick<
  NativeImOperations,
  'sendText' | 'sendAttachment' | 'retryMessage' | 'setPinned'
>;

/** Each message shows at once, as being sent. */
export function createNativeImOutgoing(writer: NativeImWriter): OutgoingOperations {
  const { session } = writer.getState();
  const rows = createOutgoingRows(writer);

  /** It may have been recalled since the user chose to answer it: its words must not come back in a quote. */
  function findHeld(message: NativeImMessage): NativeImMessage {
    // The caller may hold an old object of this message, so the store's own is looked up by id. If
    // the chat isn't loaded or no longer holds the id, the caller's object is used and has to pass
    // the later checks itself.
    const { conversationKind, targetId, id } = message;
    const messages = writer.getState().messages.get(conversationKey(conversationKind, targetId));
    return messages?.find((held) => held.id === id) ?? message;
  }

  const sendText: OutgoingOperations['sendText'] = async (kind, targetId, input, ...rest) => {
    const [answered, card, userIds = [], mentionsAll, mentions] = rest;
    const replyTo = answered && findHeld(answered);
    const text = input.trim();
    const owner = captureNativeImSession(session);
    // No session, or a text of nothing but blanks, gives false and not an error: '   ' is trimmed
    // to '' and stops here, before a rule can throw.
    if (!owner || !text) return false;
    const { userId } = owner;
    // Delivery goes on after waits during which the account can change, so it gets a way to ask
    // again.
    const isCurrent = () => isNativeImSessionCurrent(session, owner);

    const conversationType = kind === 'group' ? 'GROUP' : 'PERSON';
    // A card skips this check, but its text still has to pass requireSendableText below.
    const languageError =
      !card && localImMessageSendPolicyErrorKey({ conversationType, targetId, text, mentions });
    if (languageError) throw refusal(languageError);
    const isManager = mayManageChat(writer.getState(), kind, targetId);
    // In a private chat the wish to mention everybody is dropped silently; in a group it is
    // refused unless the user may manage it.
    const mentionedAll = kind === 'group' && mentionsAll === true;
    if (mentionedAll && !isManager) throw refusal('social.groupMentionAllRestricted');
    requireConnection(userId, writer.getState().error);
    if (card) requireCard(card, replyTo !== undefined);
    requireSendableText(text, isManager);
    if (replyTo) requireRepliable(replyTo, kind, targetId);
    // Fetched before a row exists, so an answer that can't be quoted leaves nothing in the list.
    const referenceMessage = replyTo && findReplied(replyTo, userId);

    const cards = card && ('roomId' in card ? { liveRoomCard: card } : { contactCard: card });
    const reply = replyTo && { senderUserId: replyTo.senderUserId, text: replyTo.text };
    const draft = { kind, targetId, senderUserId: userId, text, reply, ...cards };
    // The transport message and the row come from one draft, so both carry the same text and card.
    // The quote differs: the row keeps just the writer and the text, while the transport gets the
    // whole message as a reference. Nothing is awaited up to the adding of the row, so the session
    // can't change between the checks and the row.
    const message = createImText({
      ...draft,
      referenceMessage,
      mentionedUserIds: mentionedUsers(kind, userIds, userId),
      mentionedAll,
    });
    // A new try needs it, also when the account changes before the first one.
    const row = rows.add({ ...createOptimisticMessage(draft), ...transportPatch(message) });
    return deliverNewRow({
      row,
      userId,
      rows,
      isCurrent,
      createResultError: () => new Error(FIXED_ERROR_TEXTS.messageResultInvalid),
      send: (onChanged) => sendImMessage(message, userId, onChanged),
    });
  };

  async function sendAttachment(
    kind: ImConversationKind,
    targetId: string,
    attachment: ImAttachment,
  ): Promise<boolean> {
    const owner = captureNativeImSession(session);
    if (!owner) return false;
    const { userId } = owner;
    const isCurrent = () => isNativeImSessionCurrent(session, owner);
    requireConnection(userId, writer.getState().error);
    // Must come before the row is added, or a file that is too large would show in the chat.
    requireSendableAttachment(attachment);

    const draft = { kind, targetId, senderUserId: userId, attachment };
    const row = rows.add(createOptimisticAttachmentMessage(draft));
    // The upload runs under the id that the row already has, and a retry passes the same one
    // again.
    const { clientMessageId } = row;
    return deliverNewRow({
      row,
      userId,
      rows,
      isCurrent,
      createResultError: () => new Error(FIXED_ERROR_TEXTS.attachmentResultInvalid),
      send: (onMessageChanged) =>
        sendImAttachment({
          kind,
          targetId,
          attachment,
          clientMessageId,
          expectedUserId: userId,
          onMessageChanged,
        }),
    });
  }

  async function setPinned(
    kind: ImConversationKind,
    targetId: string,
    pinned: boolean,
  ): Promise<void> {
    const owner = captureNativeImSession(session);
    // Checked before and after the request: without the second check, a pin answered late would be
    // written into the list of whoever has signed in meanwhile.
    requireNativeImSession(session, owner);
    await setImConversationPinned(kind, targetId, pinned, owner?.userId ?? '');
    requireNativeImSession(session, owner);
    const key = conversationKey(kind, targetId);
    writer.setSdkConversations((held) =>
      changeNativeImConversation(held, key, (record) => ({
        ...(record ?? { key, kind, targetId, unreadCount: 0, mentionCount: 0 }),
        pinned,
      })),
    );
  }

  return { sendText, sendAttachment, setPinned, retryMessage: createRetryMessage(writer, rows) };
}

/** The service's copy of the message that is answered. */
function findReplied(message: NativeImMessage, userId: string): ImTransportMessage {
  const { raw, rawSource, messageUId = '' } = message;
  // A row that came from the SDK carries the service's message itself; for any other it is looked
  // up by its uid.
  const copy = rawSource === 'sdk' ? raw : getImMessageByUid(messageUId, userId);
  // The copy can be a recall although the row still looked answerable, so it is checked again.
  if (copy.messageType === ImMessageType.RECALL) throw refusal('social.messageReplyUnavailable');
  return copy;
}
