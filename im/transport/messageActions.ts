/*
 * Looks up loaded messages and carries out what a user does with messages and conversations:
 * marking as read, recalling, deleting and pinning. Each of these first gets the owner for the
 * given user and sends its request with the owner's signal. It then calls requireCurrent before it
 * touches the index or the archive, so an answer that comes after a change of user alters nothing
 * there. A request that fails leaves the local data as it was, except that a delete takes 404 as
 * done.
 */
import type { ImConversationKind } from '@/im/model/conversationKey';
import { ImConversationType, ImMessageType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { transportConversationType } from '@/im/model/wireMapping';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import {
  changeTransportConversation,
  deleteTransportMessage,
  readTransportConversation,
  revokeTransportMessage,
} from '@/im/requests/transportRequests';
import { imHistoryArchive } from '@/im/storage/historyArchive';
import { clock } from '@/platform/clock/clock';
import { requireImOwner } from './engineOwner';
import { historyScope, indexedMessages, messageIndex, rememberMessage } from './rememberMessage';

/** How far a conversation was read: a message's number in it, or else its id. */
export interface ImReadPosition {
  readonly readSeq?: number;
  readonly messageId?: string;
}

export function getImMessageByUid(messageUId: string, userId: string): ImTransportMessage {
  requireImOwner(userId);
  return requireLoaded(messageIndex.get(messageUId));
}

/** By this device's number for the message. */
export function getImMessageById(messageId: number, userId: string): ImTransportMessage {
  requireImOwner(userId);
  return requireLoaded(messageIndex.getByLocalId(messageId));
}

function requireLoaded(message: ImTransportMessage | undefined): ImTransportMessage {
  if (!message) throw new Error('MESSAGE_NOT_LOADED');
  return message;
}

/** Tells the service how far the user has read: to a position, or else to the last known message by then. */
export async function clearImUnread(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
  readAt = clock.now(),
  position?: ImReadPosition,
): Promise<void> {
  const owner = requireImOwner(userId);
  // A given position decides alone: without a number it yields 0, and its id is used below. The
  // loaded messages are asked only when there is no position.
  const readSeq = position ? (position.readSeq ?? 0) : lastSequenceAt(kind, targetId, readAt);
  const messageId = position?.messageId;
  const target = { targetId, conversationType: transportConversationType(kind) };
  // The number goes before the id. With neither, nothing is sent, as for a conversation of which
  // no message is loaded.
  if (readSeq > 0) await readTransportConversation({ ...target, readSeq }, owner.signal);
  else if (messageId) await readTransportConversation({ ...target, messageId }, owner.signal);
  else return;
  owner.requireCurrent();
}

function lastSequenceAt(kind: ImConversationKind, targetId: string, time: number): number {
  // A message without a time counts as sent at 0 and so is among the read ones.
  const read = indexedMessages(kind, targetId).filter(({ sentTime = 0 }) => sentTime <= time);
  // Numbers 3 and 5 and a message without one give 5. The leading 0 is the answer for an empty
  // list, where Math.max alone would give -Infinity.
  return Math.max(0, ...read.map(({ messageSeq = 0 }) => messageSeq));
}

/** Takes a message back for everybody; gives what is shown in its place. */
export async function recallImMessage(
  message: ImTransportMessage,
  userId: string,
): Promise<ImTransportMessage> {
  const owner = requireImOwner(userId);
  const { messageUId: messageId = '', targetId = '' } = message;
  const isGroup = message.conversationType === ImConversationType.GROUP;
  const conversationType = isGroup ? 'GROUP' : 'PERSON';
  await revokeTransportMessage({ messageId, targetId, conversationType }, owner.signal);
  owner.requireCurrent();
  owner.historyRevision += 1;
  // These fields are spread last, so they replace the type and text of the message while its ids
  // and its conversation stay. That is how the recall finds the known copy.
  const recall = { messageType: ImMessageType.RECALL, text: '', recallTime: clock.now() };
  return rememberMessage({ ...message, ...recall });
}

/** Removes a message for this user alone. */
export async function deleteImMessage(
  kind: ImConversationKind,
  targetId: string,
  message: ImTransportMessage,
  userId: string,
): Promise<void> {
  const owner = requireImOwner(userId);
  const { messageUId: messageId = '' } = message;
  const conversationType = transportConversationType(kind);
  try {
    await deleteTransportMessage({ messageId, targetId, conversationType }, owner.signal);
  } catch (error) {
    // The answer to an earlier try may have got lost, or another device was first.
    if (imRequestFailureStatus(error) !== 404) throw error;
  }
  // Reached after a 404 as well: the message is gone from the service, so it has to go here too.
  owner.requireCurrent();
  owner.historyRevision += 1;
  messageIndex.delete(messageId);
  // The index forgets the message only for this run; the archive needs its own mark that it was
  // deleted.
  await imHistoryArchive.tombstone(historyScope(owner, kind, targetId), messageId, 'delete');
}

export async function setImConversationPinned(
  kind: ImConversationKind,
  targetId: string,
  pinned: boolean,
  userId: string,
): Promise<void> {
  // Nothing is changed on the device: a caller knows that the pin holds when the promise resolves.
  const owner = requireImOwner(userId);
  const conversationType = transportConversationType(kind);
  await changeTransportConversation({ targetId, conversationType, pinned }, owner.signal);
  owner.requireCurrent();
}
