import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import {
  isNativeImPendingMessage,
  NATIVE_IM_INITIAL_HISTORY_LIMIT,
  retainNativeImMessageWindow,
} from '@/im/model/messageBudget';
import { isLegacyMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type HistoryPage, mergeNativeImHistoryPage, nativeImWindowStart } from './historyWindow';

type Messages = readonly NativeImMessage[];

/** What a run knows of the chat's messages when it asks the service for more of them. */
export interface PageBase {
  readonly messages: Messages;
  /** Those without a gap between them: whatever else was held may have arrived behind one. */
  readonly joined: Messages;
  /** At which the user reads. */
  readonly anchorId: string | undefined;
  /** Nothing was loaded before, so little is kept. */
  readonly isFirst: boolean;
}

/** A chat begins with its latest messages, a whole page at least, unless the user reads further up. */
export function limitFirstWindow(
  messages: Messages,
  { anchorId, isFirst }: PageBase,
  pageLength = 0,
): Messages {
  const isAnchored = anchorId !== undefined && messages.some(({ id }) => id === anchorId);
  if (!isFirst || isAnchored) return messages;
  const limit = Math.max(NATIVE_IM_INITIAL_HISTORY_LIMIT, pageLength);
  // The next page ends before the time of the first message: what shares that must stay, or is never read.
  const start = messages.at(-limit)?.sentTime ?? 0;
  const whole = messages.filter(({ sentTime }) => sentTime >= start).length;
  return retainNativeImMessageWindow(messages, 'latest', Math.max(limit, whole));
}

/**
 * When the stretch begins that ends with the latest page and has no gap. Own messages prove nothing: they go
 * by request, also while the connection is dead and brings none of the others.
 */
export function joinedFrom({ messages, start }: HistoryPage, { joined }: PageBase): number {
  const ids = new Set(messages.map(({ id }) => id));
  const isOverlapping = joined.some(({ id, outgoing }) => !outgoing && ids.has(id));
  const joinedStart = isOverlapping ? nativeImWindowStart(joined) : 0;
  return joinedStart > 0 ? Math.min(joinedStart, start) : start;
}

/** Puts a page into the list, which may have changed since the page was asked for. */
export function mergePage(list: Messages, page: HistoryPage, base: PageBase): Messages {
  const { messages, anchorId } = base;
  const held = page.isEarlier ? list : withoutUnjoined(list, page, base);
  return limitFirstWindow(
    mergeNativeImHistoryPage(held, page, messages, anchorId),
    base,
    page.messages.length,
  );
}

/**
 * A message that arrived by itself and stands in the page, too, tells nothing of what lies before the page.
 * Without this the messages in between would never be read.
 */
export function withoutUnjoined(list: Messages, page: HistoryPage, base: PageBase): Messages {
  const start = joinedFrom(page, base);
  const isBefore = ({ sentTime }: NativeImMessage) => sentTime < start;
  if (list.some((message) => message.id === base.anchorId && isBefore(message))) return list;
  return list.filter(
    (message) =>
      !isBefore(message) || isLegacyMessage(message) || isNativeImPendingMessage(message),
  );
}

/** What is left when the service has started the history anew. */
export function keepUnsentMessages(messages: Messages): Messages {
  const isKept = (message: NativeImMessage) =>
    isLegacyMessage(message) || isNativeImPendingMessage(message);
  return messages.every(isKept) ? messages : messages.filter(isKept);
}

export interface GroupChanges {
  readonly messages: Messages;
  readonly clearSequence: number;
  readonly deletedIds: readonly string[];
}

/** Whether a message is still there after the changes. */
export function survivesChanges({ clearSequence, deletedIds }: GroupChanges) {
  const deleted = new Set(deletedIds);
  return (message: NativeImMessage): boolean => {
    const { messageSeq = 0 } = message.raw;
    if (isLegacyMessage(message)) return true;
    const isCleared = messageSeq > 0 && messageSeq <= clearSequence;
    return !isCleared && !deleted.has(message.messageUId || message.id);
  };
}

/** Brings a list up to date with a group's changes. */
export function mergeChanges(
  list: Messages,
  changes: GroupChanges,
  anchorId: string | undefined,
): Messages {
  const survives = survivesChanges(changes);
  const kept = list.every(survives) ? list : list.filter(survives);
  const ids = new Set(kept.map(({ id }) => id));
  const news = changes.messages.filter(({ id, recalled }) => !recalled || ids.has(id));
  const isAnchored = anchorId !== undefined && ids.has(anchorId);
  return mergeNativeImMessages(kept, news, isAnchored ? 'earlier' : 'latest');
}
