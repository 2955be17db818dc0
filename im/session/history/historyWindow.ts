import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import {
  isNativeImPendingMessage,
  NATIVE_IM_MESSAGE_BUDGET,
  type NativeImMessageMap,
} from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { NativeImWriter } from '../nativeImWriter';

type Messages = readonly NativeImMessage[];

/** What the loader remembers of a conversation's loaded messages. */
interface HistoryWindow {
  readonly windowStart: number;
}

/** A page of the service. */
export interface HistoryPage {
  /** What shows of it. */
  readonly messages: Messages;
  /** When its oldest message was sent, whether that shows or not; 0 without one. */
  readonly start: number;
  /** Whether it lies before what is held. */
  readonly isEarlier: boolean;
}

/** When the earliest message was sent that came from the service; 0 without one. */
export function nativeImWindowStart(messages: Messages = []): number {
  let start = Number.POSITIVE_INFINITY;
  for (const message of messages) {
    const { sentTime, historySource } = message;
    const isOfWindow = historySource !== 'rongcloud' && !isNativeImPendingMessage(message);
    if (isOfWindow && sentTime > 0) start = Math.min(start, sentTime);
  }
  return Number.isFinite(start) ? start : 0;
}

/** Whether what is stored up to a time joins what is held: nobody would see that there are messages between. */
export function reachesNativeImWindow(storedUntil: number, held: Messages): boolean {
  return storedUntil >= nativeImWindowStart(held);
}

/** How many messages of the service people see. */
export function countShownMessages(messages: Messages): number {
  return messages.filter(
    (message) =>
      message.historySource !== 'rongcloud' &&
      message.recalled !== 'hidden' &&
      !isNativeImPendingMessage(message),
  ).length;
}

/** Whether the messages still reach back to where a window began. */
export function isNativeImHistoryWindowRetained(
  messages: Messages | undefined,
  windowStart: number,
): boolean {
  if (windowStart === 0) return true;
  const start = nativeImWindowStart(messages);
  return start > 0 && start <= windowStart;
}

/**
 * Puts a page of the service into the list; `base` is that list as it was when the page was asked for. The
 * latest page tells all that there is in its time: what it lacks is gone, unless it arrived meanwhile.
 * Without a message in common nothing tells how old messages connect to it, so they go, unless the one at
 * which the user reads, the anchor, is among them.
 */
export function mergeNativeImHistoryPage(
  list: Messages,
  { messages: page, start, isEarlier }: HistoryPage,
  base: Messages,
  anchorId?: string,
): Messages {
  if (isEarlier) return mergeNativeImMessages(list, page, 'earlier');
  const end = Math.max(0, ...page.map(({ sentTime }) => sentTime));
  const pageIds = new Set(page.map(({ id }) => id));
  const baseById = new Map(base.map((message) => [message.id, message]));
  const isOverlapping = list.some(({ id }) => pageIds.has(id));
  const isBefore = ({ sentTime }: NativeImMessage) => start > 0 && sentTime < start;
  const isAnchored =
    anchorId !== undefined && list.some((message) => message.id === anchorId && isBefore(message));

  const kept = list.filter((message) => {
    const { id, sentTime, historySource, recalled } = message;
    if (historySource === 'rongcloud' || isNativeImPendingMessage(message)) return true;
    if (isBefore(message)) return isAnchored || isOverlapping;
    if (isOverlapping && sentTime > end) return true;
    return (recalled && pageIds.has(id)) || baseById.get(id) !== message;
  });
  return mergeNativeImMessages(kept, page, 'latest');
}

/** After each change of the messages: forgets the windows that they no longer reach, and the oldest. */
export function retainNativeImHistoryWindows(
  windows: Map<string, HistoryWindow>,
  messages: NativeImMessageMap,
  writer: Pick<NativeImWriter, 'write'>,
): void {
  const excess = windows.size - NATIVE_IM_MESSAGE_BUDGET.conversations;
  const lost = [...windows].flatMap(([key, { windowStart }], index) => {
    const isRetained = isNativeImHistoryWindowRetained(messages.get(key), windowStart);
    return index < excess || !isRetained ? [key] : [];
  });
  if (lost.length === 0) return;
  for (const key of lost) windows.delete(key);
  writer.write(({ historyHasMore }) => ({
    historyHasMore: new Map([...historyHasMore].filter(([key]) => !lost.includes(key))),
  }));
}
