/*
 * Pages through the older service's history and merges what comes into the message lists that the
 * writer holds. A read first checks the account and whether the conversation is known, joins a
 * running read of the same scope if there is one, then settles page size and cursor. The page is
 * cut at the time up to which a private history was cleared, merged, and followed by a new cursor
 * and a word to the windows on whether more can be had. Validity is checked again after each wait,
 * so a result for a replaced history, session generation or revision is dropped.
 */
import { captureError } from '@/api/log/captureError';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import { isLegacyMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import { getImPrivateGovernance } from '@/im/requests/privateGovernance';
import type { LegacyImHistory } from '@/im/storage/legacyCache';
import {
  readImPrivateHistoryBoundary,
  rememberImPrivateHistoryBoundary,
} from '@/im/storage/privateHistoryBoundary';
import { t } from '@/ui/i18n/t';
import type { NativeImWriter } from '../nativeImWriter';
import type { HistoryWindows } from './historyWindows';
import { mergeLegacyPage } from './legacyMerge';

type Messages = readonly NativeImMessage[];

/** Where the older service's history of a conversation goes on. */
interface LegacyCursor {
  readonly cursor: string | undefined;
  /**
   * Also false when the last page reached back to the cleared part, whatever the service says.
   */
  readonly hasMore: boolean;
  /** Without it the list has lost what was read: it begins anew. */
  readonly oldestId: string | undefined;
}

interface LegacyRead {
  readonly earlier?: boolean;
  /** Reads the page again that brought this message's medium. */
  readonly media?: NativeImMessage;
  /** Nobody waits for it: a failure is reported, not shown. */
  readonly quiet?: boolean;
  readonly pageSize?: number;
}

export interface LegacyPages {
  /** Never fails. */
  readonly read: (kind: ImConversationKind, targetId: string, read: LegacyRead) => Promise<void>;
  readonly hasMore: (key: string) => boolean;
  readonly hasCursor: (key: string) => boolean;
}

interface LegacyPorts {
  readonly writer: NativeImWriter;
  readonly windows: HistoryWindows;
  /** Null for accounts without an older history. */
  readonly getHistory: () => LegacyImHistory | null;
  readonly getHistoryRevision: () => number;
}

/** Brings the older service's messages into the same lists, page by page. */
export function createLegacyPages(ports: LegacyPorts): LegacyPages {
  const { writer, windows, getHistory, getHistoryRevision } = ports;
  const { session } = writer.getState();
  const cursors = new Map<string, LegacyCursor>();
  const flights = new Map<string, Promise<void>>();
  // The history object that the cursors belong to.
  let source: LegacyImHistory | null = null;

  function currentSource(): LegacyImHistory | null {
    const history = getHistory();
    // Compared by identity: a new history object drops the cursors of all conversations, even if
    // its owner is the same.
    if (history !== source) cursors.clear();
    source = history;
    return history;
  }

  const messagesOf = (key: string): Messages => writer.getState().messages.get(key) ?? [];

  function cursorOf(key: string): LegacyCursor | undefined {
    currentSource();
    const cursor = cursors.get(key);
    const { oldestId } = cursor ?? {};
    // A cursor counts only while the message it was stored with is still in the list. Going on
    // from it after that message has gone would leave a gap. A cursor without an oldest message
    // has nothing to check and stays.
    if (oldestId && !messagesOf(key).some(({ id }) => id === oldestId)) cursors.delete(key);
    return cursors.get(key);
  }

  const isListed = (history: LegacyImHistory | null, key: string) =>
    history?.conversations.some((conversation) => conversation.key === key) === true;

  // Before the first read there is no cursor, so a listed conversation counts as having more. A
  // stored false is kept, as ?? replaces only undefined.
  const hasMore = (key: string) => cursorOf(key)?.hasMore ?? isListed(currentSource(), key);

  /** Nothing up to then may be shown. */
  async function readBoundary(
    kind: ImConversationKind,
    targetId: string,
    userId: string,
    isValid: () => boolean,
  ): Promise<number> {
    if (kind !== 'private') return 0;
    const known = await readImPrivateHistoryBoundary(userId, targetId);
    const { connection, payload } = writer.getState();
    const isTold = isGovernanceOffered();
    const canAsk = connection === 'connected' && payload?.userId === userId;
    // Without a connection for this very user the boundary stored on the device has to do.
    if (!isValid() || !isTold || !canAsk) return known;
    const { historyClearedAt } = await getImPrivateGovernance(targetId);
    return isValid() ? rememberImPrivateHistoryBoundary(userId, targetId, historyClearedAt) : known;
  }

  async function readPage(
    history: LegacyImHistory,
    kind: ImConversationKind,
    targetId: string,
    { earlier = false, media, quiet = false }: LegacyRead,
    pageSize: number,
  ): Promise<void> {
    const key = conversationKey(kind, targetId);
    const { imUserId } = history.owner;
    // Taken before the first wait, so that isValid compares the state at the start with the
    // present one.
    const generation = session.generationRef.current;
    const revision = getHistoryRevision();
    const isValid = () =>
      getHistory() === history &&
      generation === session.generationRef.current &&
      revision === getHistoryRevision() &&
      isOwner(history);
    const fail = (error: unknown) => {
      captureError(error, { operation: 'native_im_legacy_history', kind, targetId });
      if (!quiet) writer.write({ error: t('social.messageHistoryLoadFailed') });
    };

    try {
      const boundary = await readBoundary(kind, targetId, imUserId, isValid);
      if (!isValid()) return;
      // A plain read gives false here, which becomes undefined below: no cursor, the newest page.
      const from = media ? media.legacyMediaPageCursor : earlier && cursorOf(key)?.cursor;
      const page = await history.readPage(kind, targetId, from || undefined, pageSize);
      if (!isValid()) return;
      writer.batch(() => {
        const isBack = earlier || media !== undefined;
        // Merged before the cursor is set, since oldestId is looked up in the merged list.
        writer.setMessages((held) => mergeLegacyPage(held, key, page, boundary, isBack));
        // A media read repeats a page from further up or down, so the place where paging goes on
        // must not move.
        if (!media) {
          // With a boundary of 500, a page with messages from 400 and 600 is cut: anything earlier
          // is hidden as well, so paging ends here.
          const isCut = page.messages.some(({ sentTime }) => sentTime <= boundary);
          cursors.set(key, {
            cursor: page.cursor,
            hasMore: page.hasMore && !isCut,
            oldestId: messagesOf(key).find(isLegacyMessage)?.id,
          });
        }
        const isMore = cursors.get(key)?.hasMore ?? page.hasMore;
        // Only ever adds: if the window already expects more, the end of the older history doesn't
        // take that back.
        windows.tellHasMore(key, isMore || windows.get(key)?.hasMore === true);
      });
      // A page can bring messages and an error together, so the messages are kept and the error is
      // told afterwards.
      if (page.recoveryError) fail(page.recoveryError);
    } catch (error) {
      if (!isValid()) return;
      fail(error);
      // Leaves the way open to ask for the same page again.
      windows.tellHasMore(key, true);
    }
  }

  function isOwner({ owner }: LegacyImHistory): boolean {
    const { payload } = writer.getState();
    // Before any payload is there, the history counts as the user's own, so it can be read without
    // a connection.
    return !payload || payload.userId === owner.imUserId;
  }

  return {
    hasMore,
    hasCursor: (key) => cursorOf(key) !== undefined,
    read: async (kind, targetId, read) => {
      const history = currentSource();
      const key = conversationKey(kind, targetId);
      const isKnown = isListed(history, key) || messagesOf(key).some(isLegacyMessage);
      if (!history || !isOwner(history) || !isKnown) return;
      const { scopeKey, imUserId } = history.owner;
      // Generation and revision are part of the key, so a new session never joins a read that will
      // be dropped as outdated.
      const scope = [scopeKey, imUserId, session.generationRef.current, getHistoryRevision(), key];
      const flightKey = scope.join(':');
      const running = flights.get(flightKey);
      if (running) return running;

      const cursor = cursorOf(key);
      if (read.earlier && !read.media && cursor?.hasMore === false) return;
      // The caller's page size holds for the opening read alone. If that is 0 nothing is read,
      // while later reads use the usual size.
      const isFirst = !read.earlier && !read.media && !cursor;
      const pageSize = (isFirst ? read.pageSize : undefined) ?? NATIVE_IM_HISTORY_PAGE_SIZE;
      if (pageSize === 0) return;
      const flight = readPage(history, kind, targetId, read, pageSize);
      // No await lies between the lookup and this line, so two callers can't both start a read.
      flights.set(flightKey, flight);
      await flight;
      if (flights.get(flightKey) === flight) flights.delete(flightKey);
    },
  };
}
