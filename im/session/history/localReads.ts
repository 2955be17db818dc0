import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { nativeImHistoryCursor, nativeImHistoryHasMore } from '@/im/model/historyPaging';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import {
  getLocalImGroupHistoryAround,
  getLocalImHistoryPage,
  getLocalImHistoryWindow,
} from '@/im/transport/localHistory';
import { toHistoryMessages } from './historyMessages';
import type { HistoryView } from './historyView';
import { countShownMessages, reachesNativeImWindow } from './historyWindow';
import type { HistoryWindows } from './historyWindows';
import { legacyOpeningLimit } from './legacyMerge';
import type { LegacyPages } from './legacyPages';
import { readThroughChanges } from './readThroughChanges';

type Messages = readonly NativeImMessage[];

/** A look at what this phone has stored of a chat. */
export interface LocalRead {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly key: string;
  readonly userId: string;
  readonly retiredUserIds: ReadonlySet<string>;
  readonly isCurrent: () => boolean;
}

interface StoredPage {
  readonly messages: Messages;
  /** Of all rows, whether they show or not. */
  readonly count: number;
  /** When the oldest and the newest of them were sent. */
  readonly start: number;
  readonly end: number;
}

/** Null when nothing came, or nobody wants it any more. Never fails. */
async function readStored(
  { userId, retiredUserIds, isCurrent }: LocalRead,
  operation: string,
  read: () => Promise<readonly ImTransportMessage[] | null>,
): Promise<StoredPage | null> {
  try {
    const rows = await readThroughChanges(read, isCurrent);
    if (!rows || !isCurrent()) return null;
    const times = rows.map(({ sentTime = 0 }) => sentTime);
    return {
      messages: toHistoryMessages(rows, userId, retiredUserIds),
      count: rows.length,
      start: Math.min(...times),
      end: Math.max(...times),
    };
  } catch (error) {
    if (isCurrent()) captureError(error, { operation });
    return null;
  }
}

/**
 * Shows what is stored on both sides of a group's message, if that is stored itself, and if it joins what is
 * loaded: nobody would see that there are messages in between.
 */
export async function showGroupAround(
  read: LocalRead,
  messageId: string,
  view: HistoryView,
): Promise<void> {
  if (!read.isCurrent()) return;
  const found = await readStored(read, 'native_im_group_anchor_read', () =>
    getLocalImGroupHistoryAround(read.targetId, messageId, read.userId),
  );
  if (!found?.messages.some(({ id }) => id === messageId)) return;
  const ids = new Set(found.messages.map(({ id }) => id));
  view.showMessages(read, [], (held) =>
    held.some(({ id }) => ids.has(id))
      ? mergeNativeImMessages(found.messages, held, 'earlier')
      : held,
  );
}

/** Shows the latest stored messages of a group of which nothing is loaded. */
export async function warmGroup(read: LocalRead, view: HistoryView): Promise<void> {
  const found = await readStored(read, 'native_im_group_disk_warm', () =>
    getLocalImHistoryWindow('group', read.targetId, read.userId),
  );
  if (!found) return;
  view.showMessages(read, [], (held) =>
    held.length > 0 ? held : mergeNativeImMessages([], found.messages),
  );
}

interface OfflinePorts {
  readonly view: HistoryView;
  readonly windows: HistoryWindows;
  readonly legacy: LegacyPages;
}

/** Shows what there is without a connection. */
export async function readOffline(
  read: LocalRead,
  isEarlier: boolean,
  { view, windows, legacy }: OfflinePorts,
): Promise<void> {
  const { kind, targetId, key, userId } = read;
  const readBefore = (before: number) =>
    readStored(read, 'native_im_offline_history', () =>
      before > 0
        ? getLocalImHistoryPage(kind, targetId, before, userId)
        : getLocalImHistoryWindow(kind, targetId, userId),
    );
  let page = await readBefore(isEarlier ? nativeImHistoryCursor(view.messagesOf(key) ?? []) : 0);
  if (!page) return;
  const held = view.messagesOf(key) ?? [];
  const isJoined = isEarlier || reachesNativeImWindow(page.end, held);
  const found = isJoined ? [...page.messages] : [];
  let hasMore = isJoined && isFull(page);
  // What shows nothing must not hide what lies before it.
  while (hasMore && countShownMessages(found) < NATIVE_IM_HISTORY_PAGE_SIZE) {
    const last: StoredPage = page;
    page = await readBefore(last.start);
    if (!page) break;
    found.unshift(...page.messages);
    hasMore = isFull(page) && page.start < last.start;
  }
  if (!read.isCurrent()) return;
  view.batch(() => {
    view.showMessages(read, [], (held) =>
      mergeNativeImMessages(held, found, isEarlier ? 'earlier' : 'latest'),
    );
    windows.tellHasMore(key, hasMore || legacy.hasMore(key));
  });
}

function isFull({ count }: StoredPage): boolean {
  return nativeImHistoryHasMore(count, NATIVE_IM_HISTORY_PAGE_SIZE);
}

/** The older service's messages are on this phone, too. */
export function readLegacyOffline(
  { kind, targetId, key }: Pick<LocalRead, 'kind' | 'targetId' | 'key'>,
  isEarlier: boolean,
  { view, legacy }: OfflinePorts,
): Promise<void> {
  const pageSize = legacyOpeningLimit(view.messagesOf(key) ?? [], 0);
  return legacy.read(kind, targetId, isEarlier ? { earlier: true } : { pageSize });
}
