/*
 * Runs one load of a chat in stages and reports how it ended. A load of earlier messages goes
 * straight to the service; otherwise the phone's archive shows first if the chat has no window,
 * then the legacy read starts, and then the service is asked. A private chat waits for the legacy
 * read before that, while a group brings its changes up to date alongside it. A `PageBase` carries
 * the held and the joined messages from stage to stage, and `isCurrent` is asked again after
 * waiting, so that an outdated run ends as 'stale'.
 */
import { captureError } from '@/api/log/captureError';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { getLocalImHistoryWindow } from '@/im/transport/localHistory';
import { clock } from '@/platform/clock/clock';
import { changeNativeImConversation } from '../conversationRecord';
import { runGroupChanges } from './groupChangesRun';
import type { HistoryLoad } from './historyLoad';
import { toHistoryMessages } from './historyMessages';
import { nativeImWindowStart, reachesNativeImWindow } from './historyWindow';
import { legacyOpeningLimit } from './legacyMerge';
import {
  joinedFrom,
  keepUnsentMessages,
  limitFirstWindow,
  type PageBase,
  withoutUnjoined,
} from './pageMerge';
import { readThroughChanges } from './readThroughChanges';
import { type PageRunPorts, type PageStart, readServerPage, tellWindow } from './serverPage';

type Messages = readonly NativeImMessage[];

/** "page": the service's messages are there. "changes": a group was brought up to date without them. */
export type PageRunResult = 'page' | 'changes' | 'stale';

/** Loads one page of a chat: what this phone has, the older service's messages, then the service's. */
export async function runHistoryPage(
  load: HistoryLoad,
  start: PageStart,
  ports: PageRunPorts,
): Promise<PageRunResult> {
  const { kind, targetId, options, isCurrent } = load;
  const { earlier = false, recoverHead, prefetch = false } = options;
  if (earlier) return readPage(load, start, baseOf(load, start, ports), ports);

  // `baseOf` sets `isFirst` to false, so an earlier page and a head recovery do not count as a
  // first opening.
  const isFirst = !start.window && !recoverHead;
  let base: PageBase = { ...baseOf(load, start, ports), isFirst };
  if (!start.window) base = await showArchive(load, base, ports);
  if (!isCurrent()) return 'stale';
  // Started here but not awaited yet: a group reads its changes meanwhile. For a group that
  // already holds messages the read is quiet, as it is for a prefetch.
  const legacyPage = ports.legacy.read(kind, targetId, {
    pageSize: legacyOpeningLimit(base.messages, NATIVE_IM_HISTORY_PAGE_SIZE),
    quiet: prefetch || (kind === 'group' && base.messages.length > 0),
  });
  if (kind === 'private') {
    await legacyPage;
    return isCurrent() ? readPage(load, start, base, ports) : 'stale';
  }
  try {
    return await readGroup(load, start, base, ports);
  } finally {
    // Also reached when `readGroup` throws or returns early, so the run does not end while the
    // legacy read is still going.
    await legacyPage;
  }
}

/**
 * The anchor is read from the view at the moment of the call; `readServerPage` reads it anew once
 * its rows are there.
 */
function baseOf(load: HistoryLoad, start: PageStart, { view }: PageRunPorts): PageBase {
  const { messages, joined } = start;
  return { messages, joined, anchorId: view.readAnchor(load), isFirst: false };
}

/** What this phone has shows at once. */
async function showArchive(
  load: HistoryLoad,
  base: PageBase,
  { view }: PageRunPorts,
): Promise<PageBase> {
  const { kind, targetId, owner, retiredUserIds, isCurrent } = load;
  try {
    const read = () => getLocalImHistoryWindow(kind, targetId, owner.userId);
    const rows = await readThroughChanges(read, isCurrent);
    const archived = toHistoryMessages(rows, owner.userId, retiredUserIds);
    if (archived.length === 0 || !isCurrent()) return base;
    // Rows sent at 300, 100 and 200 give a start of 100 and an end of 300. A row without a time
    // counts as 0.
    const times = rows.map(({ sentTime = 0 }) => sentTime);
    const [start, end] = [Math.min(...times), Math.max(...times)];
    if (!reachesNativeImWindow(end, base.messages)) return base;
    const isAnchored = base.messages.some(({ id }) => id === base.anchorId);
    const stored = { messages: archived, start, isEarlier: false };
    // Works on the list that the view hands in, not on `base.messages`. The merge leans to
    // 'earlier' when the anchor message is among those held at the start, otherwise to 'latest'.
    const merge = (list: Messages) => {
      const held = withoutUnjoined(list, stored, base);
      return limitFirstWindow(
        mergeNativeImMessages(archived, held, isAnchored ? 'earlier' : 'latest'),
        base,
      );
    };
    view.showMessages(load, base.messages, merge);
    // Read back from the view, because the merge may have left messages out.
    const messages = view.messagesOf(load.key) ?? [];
    // Messages may be missing between what was joined before and what is stored.
    const joined = mergeNativeImMessages(archived, base.joined);
    return { ...base, messages, joined: joined.filter(isSince(joinedFrom(stored, base))) };
  } catch (error) {
    // An unreadable archive does not end the load: the run goes on with the base it had.
    if (isCurrent()) captureError(error, { operation: 'native_im_history_disk_read' });
    return base;
  }
}

async function readGroup(
  load: HistoryLoad,
  start: PageStart,
  base: PageBase,
  ports: PageRunPorts,
): Promise<PageRunResult> {
  const { key, isCurrent, connectionRevision } = load;
  const { view, windows } = ports;
  // The result chooses the way on: 'head' reads the latest page, 'reset' first empties the chat,
  // and otherwise the changes alone can be enough.
  const sync = await runGroupChanges(load, base.messages, view);
  if (!isCurrent()) return 'stale';
  if (sync.result === 'head') return readPage(load, start, base, ports);
  if (sync.result === 'reset') {
    dropHistory(load, ports);
    // The base needs the same cut that `dropHistory` makes in the view. Otherwise the page would
    // be merged with messages of the dropped history.
    const left = keepUnsentMessages(base.messages);
    const anew = { ...start, window: undefined };
    return readPage(load, anew, { ...base, messages: left, joined: [] }, ports);
  }
  // A run that was broken off may have stored changes that it never showed, and they don't come again.
  const isJoined = isSince(nativeImWindowStart(base.joined));
  // If the joined part began at 500, synced messages of 400, 500 and 600 leave those of 500 and
  // 600 as joined.
  const changed = { ...base, messages: sync.messages, joined: sync.messages.filter(isJoined) };
  const { messages } = await showArchive(load, changed, ports);
  if (!isCurrent()) return 'stale';
  // Where the user reads far up, messages are held that may have a gap behind them.
  const windowStart = nativeImWindowStart(messages.filter(isJoined));
  // Nothing tells then what lies before the changes.
  if (windowStart === 0 && !sync.hasMore) return readPage(load, start, base, ports);
  // The window held now goes before the one from the start of the run, which may have been
  // replaced meanwhile.
  const known = windows.get(key) ?? start.window;
  // With a window start of 500, a known cursor of 700 stays, while one of 300 gives way to 500.
  const isReached = known !== undefined && windowStart > 0 && known.cursor >= windowStart;
  tellWindow(load, ports, {
    cursor: isReached ? known.cursor : windowStart,
    hasMore: known?.hasMore ?? windowStart > 0,
    windowStart,
    headReadAt: clock.now(),
    deltaPending: sync.hasMore,
    connectionRevision,
  });
  return 'changes';
}

/**
 * The bound is inclusive: a message sent exactly at `start` stays.
 */
function isSince(start: number) {
  return ({ sentTime }: NativeImMessage): boolean => sentTime >= start;
}

/** The service has begun the group's history anew: only what it never had still counts. */
function dropHistory(load: HistoryLoad, { view, windows }: PageRunPorts): void {
  const { key } = load;
  view.batch(() => {
    windows.drop(key);
    view.showMessages(load, [], keepUnsentMessages);
    view.changeConversations(load, (held) =>
      changeNativeImConversation(held, key, (record) => {
        // A record without a latest message, or whose latest one is still unsent, stays as it is.
        // Otherwise the three fields below are emptied and the rest of the record is kept.
        const isKept = !record?.latest || keepUnsentMessages([record.latest]).length > 0;
        if (isKept) return record;
        return { ...record, latest: undefined, raw: undefined, unreadMentions: undefined };
      }),
    );
  });
}

async function readPage(...run: Parameters<typeof readServerPage>): Promise<PageRunResult> {
  return (await readServerPage(...run)) ? 'page' : 'stale';
}
