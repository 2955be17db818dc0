import { nativeImHistoryHasMore } from '@/im/model/historyPaging';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { getImMessages } from '@/im/transport/history';
import { clock } from '@/platform/clock/clock';
import { t } from '@/ui/i18n/t';
import {
  changeNativeImConversation,
  laterNativeImMessage,
  rebuildNativeImConversation,
} from '../conversationRecord';
import type { HistoryLoad } from './historyLoad';
import { toHistoryMessages } from './historyMessages';
import type { HistoryView } from './historyView';
import { nativeImWindowStart } from './historyWindow';
import type { HistoryWindows, NativeImHistoryWindow } from './historyWindows';
import type { LegacyPages } from './legacyPages';
import { joinedFrom, mergePage, type PageBase } from './pageMerge';
import { readThroughChanges } from './readThroughChanges';

type Messages = readonly NativeImMessage[];

export interface PageRunPorts {
  readonly view: HistoryView;
  readonly windows: HistoryWindows;
  readonly legacy: LegacyPages;
}

/** The state of a chat at the beginning of a run. */
export interface PageStart {
  readonly messages: Messages;
  /** As in `PageBase`. */
  readonly joined: Messages;
  readonly window: NativeImHistoryWindow | undefined;
  /** The page before this time is read; 0 stands for the latest messages. */
  readonly before: number;
  readonly pageSize: number;
}

/** Reads one page from the service, and shows it. False when nobody wants it any more. */
export async function readServerPage(
  load: HistoryLoad,
  { before, window, pageSize }: PageStart,
  asked: PageBase,
  ports: PageRunPorts,
): Promise<boolean> {
  const { kind, targetId, key, owner, retiredUserIds, isCurrent } = load;
  const { view } = ports;
  const isEarlier = before > 0;
  const read = () => getImMessages(kind, targetId, before, pageSize, 'local-remote', owner.userId);
  const rows = await readThroughChanges(read, isCurrent);
  if (!isCurrent()) return false;
  const oldest = oldestTime(rows);
  requireProgress(rows, oldest, before, view.messagesOf(key) ?? []);
  // The user may have scrolled since.
  const base = { ...asked, anchorId: view.readAnchor(load) };

  const page = toHistoryMessages(rows, owner.userId, retiredUserIds);
  view.batch(() => {
    const read = { messages: page, start: oldest, isEarlier };
    view.showMessages(load, base.messages, (held) => mergePage(held, read, base));
    const start = isEarlier ? 0 : joinedFrom(read, base);
    // Not all that the page holds shows, so the window begins where something does.
    const shown = view.messagesOf(key) ?? [];
    const windowStart = nativeImWindowStart(shown.filter(({ sentTime }) => sentTime >= start));
    const isFull = nativeImHistoryHasMore(rows.length, pageSize) && oldest > 0;
    const next = { oldest: oldest || before, windowStart, isFull, window };
    tellWindow(load, ports, {
      ...(isEarlier || windowStart <= 0 ? { cursor: next.oldest, hasMore: isFull } : headEnd(next)),
      windowStart,
      headReadAt: isEarlier ? (window?.headReadAt ?? 0) : clock.now(),
      connectionRevision: load.connectionRevision,
    });
    const newest = mergeNativeImMessages(base.messages, page).at(-1);
    if (newest) showLatest(load, newest, view);
  });
  view.showSenders(load, page);
  return true;
}

/** Keeps a window, and tells screens whether the user can go further back. */
export function tellWindow(
  { key }: HistoryLoad,
  { windows, legacy }: PageRunPorts,
  window: NativeImHistoryWindow,
): void {
  windows.set(key, window);
  windows.tellHasMore(key, window.hasMore || legacy.hasMore(key));
}

/** Where the history goes on behind the latest page, and what was held before it. */
function headEnd({
  oldest,
  windowStart,
  isFull,
  window,
}: {
  readonly oldest: number;
  readonly windowStart: number;
  readonly isFull: boolean;
  readonly window: NativeImHistoryWindow | undefined;
}): Pick<NativeImHistoryWindow, 'cursor' | 'hasMore'> {
  if (oldest === 0) return { cursor: windowStart, hasMore: false };
  if (windowStart >= oldest) return { cursor: oldest, hasMore: isFull };
  const isKnown = window?.cursor === windowStart;
  return { cursor: windowStart, hasMore: isKnown ? window.hasMore : true };
}

function showLatest(load: HistoryLoad, newest: NativeImMessage, view: HistoryView): void {
  view.changeConversations(load, (held) =>
    changeNativeImConversation(held, load.key, (record) => {
      const latest = laterNativeImMessage(record?.latest, newest);
      const isSame = latest === record?.latest && record.hiddenAt === undefined;
      return isSame ? record : rebuildNativeImConversation(record, latest);
    }),
  );
}

/** 0 when no message has a time. */
function oldestTime(rows: readonly ImTransportMessage[]): number {
  const times = rows.flatMap(({ sentTime = 0 }) => (sentTime > 0 ? [sentTime] : []));
  return times.length > 0 ? Math.min(...times) : 0;
}

/** Otherwise the same page would be read for ever. Many messages of one moment may take several pages. */
function requireProgress(
  rows: readonly ImTransportMessage[],
  oldest: number,
  before: number,
  held: Messages,
): void {
  if (rows.length === 0) return;
  const known = new Set(held.map(({ messageUId }) => messageUId));
  const isSameMoment = oldest === before && rows.some(({ messageUId }) => !known.has(messageUId));
  if (oldest > 0 && (before === 0 || oldest < before || isSameMoment)) return;
  const error = new Error(t('social.messageHistoryLoadFailed'));
  error.name = 'NativeImHistoryCursorError';
  throw error;
}
