/*
 * Takes a batch of arrived messages into the store: first into the messages held by conversation,
 * then into the list of conversations with its latest message and its unread and mention counts.
 * Each conversation keeps receipts, the ids of what it has taken in, so that a message arriving
 * again isn't counted twice. A group's message may come before its mention is known; confirming it
 * later finds the delivered object by identity in both places, so the caller must pass that very
 * object and not a copy.
 */
import { conversationKey } from '@/im/model/conversationKey';
import { sortNativeImConversations } from '@/im/model/conversationList';
import {
  isSameNativeImMessage,
  mergeNativeImMessages,
  nativeImCallSummaryDedupeKey,
  nativeImRedPacketDedupeKey,
} from '@/im/model/mergeMessages';
import type { NativeImMessageMap } from '@/im/model/messageBudget';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { isGroupJoinNotice, nativeImMessageMentionKind } from '@/im/model/unreadCounts';
import { laterNativeImMessage, rebuildNativeImConversation } from '../conversationRecord';
import { nativeImMessagePlace, nativeImVisibleReadCovers } from '../history/visibleRead';
import type { NativeImWriter } from '../nativeImWriter';

/** A message that arrived, and how. */
export interface NativeImIncomingDelivery {
  readonly message: NativeImMessage;
  readonly currentUserId: string;
  /** It comes from the history, so it never counts as unread. */
  readonly authoritativeHistory: boolean;
  /** Without it the list of conversations stays as it is. */
  readonly includeConversation: boolean;
  /** Whom the message mentions is held back until it is known whether its sender is blocked. */
  readonly pendingGroupMention: boolean;
}

type Deliveries = readonly NativeImIncomingDelivery[];
type Conversations = readonly NativeImConversation[];
type MergeWriter = Pick<NativeImWriter, 'batch' | 'setMessages' | 'setSdkConversations'>;

/**
 * With 300 receipts kept, the next new one pushes out the oldest, so the list can't grow without
 * end.
 */
const MAX_RECEIPTS = 300;

/** Those that were counted as unread while their mention was held back. */
const countedWhilePending = new WeakSet<NativeImMessage>();

export function receiveNativeImMessages(deliveries: Deliveries, writer: MergeWriter): void {
  if (deliveries.length === 0) return;
  // The two changes don't depend on each other: a copy that the first one skips still goes through
  // the second, where the receipts keep it from counting again.
  writer.batch(() => {
    writer.setMessages((held) => mergeDeliveries(held, deliveries));
    writer.setSdkConversations((held) => projectDeliveries(held, deliveries));
  });
}

function mergeDeliveries(held: NativeImMessageMap, deliveries: Deliveries): NativeImMessageMap {
  // Messages are gathered by conversation first, so that a burst for one chat is merged in a
  // single step.
  const taken = new Map<string, NativeImMessage[]>();
  for (const { message, pendingGroupMention } of deliveries) {
    const key = keyOf(message);
    const arrived = taken.get(key) ?? [];
    const isCopy = (one: NativeImMessage) => isSameNativeImMessage(one, message);
    // Without its mention it must not take the place of one that has it.
    if (pendingGroupMention && (held.get(key)?.some(isCopy) || arrived.some(isCopy))) continue;
    // Those without a pending mention are passed on even if a copy is there; the merge below gets
    // both.
    taken.set(key, [...arrived, message]);
  }
  if (taken.size === 0) return held;
  const next = new Map(held);
  for (const [key, messages] of taken) {
    next.set(key, mergeNativeImMessages(held.get(key) ?? [], messages));
  }
  return next;
}

function projectDeliveries(held: Conversations, deliveries: Deliveries): Conversations {
  // Each result goes back into this map, so the next message of the same chat builds on it: two
  // new messages on an unread count of 0 give 1, then 2.
  const records = new Map(held.map((record) => [record.key, record]));
  let isChanged = false;
  for (const delivery of deliveries) {
    if (!delivery.includeConversation) continue;
    const key = keyOf(delivery.message);
    const record = projectIncomingConversation(delivery, records.get(key));
    if (!record) continue;
    records.set(key, record);
    isChanged = true;
  }
  // Handing back the held list itself tells the store that nothing has changed.
  return isChanged ? sortNativeImConversations(records.values()) : held;
}

/** Undefined when the message changes nothing of its conversation. */
function projectIncomingConversation(
  delivery: NativeImIncomingDelivery,
  existing: NativeImConversation | undefined,
): NativeImConversation | undefined {
  const { message, currentUserId, pendingGroupMention } = delivery;
  const latest = existing?.latest;
  const isLatest = latest !== undefined && isSameContent(latest, message);
  // A recall concerns the list only if it hits the latest message. For an older one the record
  // stays, counts included.
  if (message.recalled && !isLatest) return undefined;

  const receiptId = incomingReceiptId(message);
  const receipts = existing?.receivedMessageIds ?? [];
  // The latest message counts as received even without a receipt, as in a record that has no
  // receivedMessageIds yet.
  const isReceived = isLatest || receipts.includes(receiptId);
  const isUnread = !isReceived && countsAsUnread(delivery, existing);
  // Built on isUnread, so this count never rises without the unread count.
  const isMention = isUnread && nativeImMessageMentionKind(message, currentUserId) !== null;
  if (isUnread && pendingGroupMention) countedWhilePending.add(message);
  // A recalled message leaves no receipt behind.
  const isReceiptNew = !message.recalled && !isReceived;
  // The latest one may already have its mention, which a copy still waiting for it must not
  // overwrite.
  const isHeldBack = pendingGroupMention && isLatest;
  const record = rebuildNativeImConversation(
    existing,
    isHeldBack ? latest : laterNativeImMessage(latest, message),
  );
  return {
    ...record,
    unreadCount: record.unreadCount + Number(isUnread),
    mentionCount: record.mentionCount + Number(isMention),
    receivedMessageIds: isReceiptNew ? [...receipts, receiptId].slice(-MAX_RECEIPTS) : receipts,
  };
}

function countsAsUnread(
  { message, currentUserId, authoritativeHistory }: NativeImIncomingDelivery,
  existing: NativeImConversation | undefined,
): boolean {
  // The user's own messages, recalled ones and history never raise the count, whatever has been
  // read.
  if (authoritativeHistory || message.recalled || message.outgoing) return false;
  return !isAlreadyRead(message, existing, currentUserId) && !isGroupJoinNotice(message);
}

function isAlreadyRead(
  message: NativeImMessage,
  conversation: NativeImConversation | undefined,
  userId: string,
): boolean {
  // The read position belongs to one user. If the record names another, it is ignored and the
  // message counts as not yet read.
  const read = conversation?.mentionReadUserId === userId ? conversation.visibleRead : undefined;
  return read !== undefined && nativeImVisibleReadCovers(nativeImMessagePlace(message), read);
}

function isSameContent(one: NativeImMessage, other: NativeImMessage): boolean {
  if (isSameNativeImMessage(one, other)) return true;
  const key = contentKey(one);
  // Ordinary messages have no content key. Without the check for undefined, any two of them would
  // be taken for the same.
  return key !== undefined && key === contentKey(other);
}

/** Red packets and call summaries may arrive several times, under several ids. */
function contentKey(message: NativeImMessage): string | undefined {
  // The prefixes keep a call and a red packet with equal keys apart.
  const callSummary = nativeImCallSummaryDedupeKey(message);
  if (callSummary) return `call-summary:${callSummary}`;
  const redPacket = nativeImRedPacketDedupeKey(message);
  return redPacket && `red-packet:${redPacket}`;
}

function incomingReceiptId(message: NativeImMessage): string {
  // The content key comes first, so that a red packet sent again under another id meets its
  // earlier receipt. An empty messageUId falls through to id.
  return contentKey(message) ?? (message.messageUId || message.id);
}

function keyOf({ conversationKind, targetId }: NativeImMessage): string {
  return conversationKey(conversationKind, targetId);
}

/**
 * Gives a group's message the mention that was held back. `received` is the record that was delivered
 * without it, `confirmed` the same message with it.
 */
export function confirmNativeImGroupMention(
  received: NativeImMessage,
  confirmed: NativeImMessage,
  currentUserId: string,
  authoritativeHistory: boolean,
  writer: MergeWriter,
): void {
  if (!confirmed.mentioned || confirmed.recalled) return;
  const key = keyOf(received);
  // The delivered record is copied and gets nothing but the mention, so its other fields stay as
  // delivered.
  const message = { ...received, mentioned: confirmed.mentioned };
  // A message that didn't raise the unread count on delivery, such as one already read, must not
  // raise the mention count now.
  const mayCount = !authoritativeHistory && countedWhilePending.has(received);
  writer.batch(() => {
    // Set by the first change and read right after it, so the order of the two matters.
    let isHeld = false;
    writer.setMessages((held) => {
      // If another object has taken the place of the delivered one, nothing is replaced, and the
      // list of conversations is left alone as well.
      const messages = replace(held.get(key) ?? [], received, message);
      isHeld = messages.includes(message);
      return isHeld ? new Map(held).set(key, messages) : held;
    });
    if (!isHeld) return;
    writer.setSdkConversations((held) => {
      const record = held.find((one) => one.key === key);
      if (!record) return held;
      const isLatest = record.latest === received;
      const isCounted = mayCount && isUnreadMention(record, message, currentUserId);
      if (!isLatest && !isCounted) return held;
      // The unread count stays, since delivery has raised it already: 3 unread with 0 mentions
      // become 3 unread with 1 mention.
      const mentionCount = record.mentionCount + Number(isCounted);
      const latest = isLatest ? message : record.latest;
      return replace(held, record, { ...record, mentionCount, latest });
    });
  });
}

function isUnreadMention(
  conversation: NativeImConversation,
  message: NativeImMessage,
  userId: string,
): boolean {
  // The chat may have been read between delivery and confirmation. Then the count is 0 or the read
  // position covers the message, and no mention is added.
  return (
    conversation.unreadCount > 0 &&
    nativeImMessageMentionKind(message, userId) !== null &&
    !isAlreadyRead(message, conversation, userId) &&
    Boolean(conversation.receivedMessageIds?.includes(incomingReceiptId(message)))
  );
}

/**
 * Compares by identity and returns a new list even if nothing matched, so callers check for
 * themselves whether the item was there.
 */
function replace<T>(list: readonly T[], held: T, next: T): readonly T[] {
  return list.map((item) => (item === held ? next : item));
}
