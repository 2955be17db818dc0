/*
 * Gives a conversation's older messages page by page, from the newest back. Each call takes the
 * next slice of the cached messages and the next page of the database, merges them by id and sorts
 * them by time. How far both sources were read stands in the returned cursor and nowhere else, so
 * the caller has to hand it back unchanged. A database page that fails doesn't fail the call: the
 * cached messages still come, together with the error.
 */
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { invalidateGeneratedLegacyMedia } from '@/im/model/legacyMedia';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { retiredImUserIds, visibleRetiredImMessage } from '@/im/model/retiredUsers';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { LegacyImOwner } from '@/platform/native-modules/types';
import type { LegacyImHistoryDatabase } from '../legacyHistoryDatabase';
import { sortMessages } from '../snapshot/persistMessage';
import { isRetiredChat } from '../snapshot/removeRetiredUsers';
import { legacyImMessage } from './legacyMessage';
import { type LegacyImHistoryCursor, readPageCursor } from './pageCursor';
import type { LegacyImCache } from './parseLegacyCache';
import { type DatabasePage, readDatabasePage } from './readDatabasePage';

export interface LegacyImHistoryPage {
  /** In order of time. */
  readonly messages: readonly NativeImMessage[];
  /**
   * Also true after a failed database page, since that one is still to be read.
   */
  readonly hasMore: boolean;
  /** For the next page; set when there is one. */
  readonly cursor?: string;
  /** What of the history couldn't be read. */
  readonly recoveryError?: unknown;
  readonly mediaCacheRebuilt: boolean;
}

const PAGE_SIZE = 20;
const MAX_PAGE_SIZE = 100;

/** Walks back through a conversation in the older cache and the older database, side by side. */
export function createPageReader(
  owner: LegacyImOwner,
  cached: LegacyImCache['messages'],
  cacheFailure: unknown,
  database: LegacyImHistoryDatabase | undefined,
) {
  const retiredUserIds = retiredImUserIds();

  return async function readPage(
    kind: ImConversationKind,
    targetId: string,
    cursorText?: string,
    pageSize = PAGE_SIZE,
  ): Promise<LegacyImHistoryPage> {
    const key = conversationKey(kind, targetId);
    // Comes before the cursor is read, so a retired chat gives an empty page whatever cursor is
    // passed.
    if (isRetiredChat(key, retiredUserIds)) {
      return { messages: [], hasMore: false, mediaCacheRebuilt: false };
    }
    const cursor = readPageCursor(cursorText, owner, key);
    const size = clampSize(pageSize);
    // The cached list is in order of time and shared between calls. It is copied first because
    // `reverse` works in place. With 50 cached messages and a size of 20, the offsets 0, 20 and 40
    // give 20, 20 and 10 messages.
    const newestFirst = [...(cached.get(key) ?? [])].reverse();
    const fromCache = newestFirst.slice(cursor.cache, cursor.cache + size);
    const page =
      database && !cursor.databaseDone
        ? await readDatabasePage(database, owner, kind, targetId, cursor.database, size)
        : null;
    requireProgress(page, cursor);

    const next = nextCursor(cursor, fromCache.length, page);
    const hasMore = next.cache < newestFirst.length || !next.databaseDone;
    const fromDatabase = page ? mapMessages(page, key, cursor) : [];
    // Up to twice the page size can come together here. Where both sources have an id, the
    // database's message replaces the cached one, as it is set later.
    const messages = new Map(
      [...fromCache, ...fromDatabase].map((message) => [message.id, message]),
    );
    // An error of the cache comes back with each page and takes precedence over one of the
    // database.
    return {
      messages: sortMessages([...messages.values()]),
      hasMore,
      cursor: hasMore ? JSON.stringify(next) : undefined,
      recoveryError: cacheFailure ?? page?.failure,
      mediaCacheRebuilt: page?.isMediaRebuilt ?? false,
    };
  };

  function mapMessages(
    page: DatabasePage,
    key: string,
    cursor: LegacyImHistoryCursor,
  ): NativeImMessage[] {
    return page.messages.flatMap((row) => {
      const mapped = toNativeImMessage(row, owner.imUserId);
      // Some rows have nothing to show.
      if (!mapped) return [];
      // A row of another conversation stops the whole page; skipping it would hide that the
      // database answered for the wrong chat.
      if (conversationKey(mapped.conversationKind, mapped.targetId) !== key) {
        throw new Error('LEGACY_IM_HISTORY_SCOPE_MISMATCH');
      }
      const message = legacyImMessage(mapped);
      const current = page.isMediaGone ? invalidateGeneratedLegacyMedia(message) : message;
      const visible = visibleRetiredImMessage(current, retiredUserIds);
      // Media messages keep the cursor that this page was read with, not the one for the next
      // page, so that the same page can be asked for again.
      if (!visible) return [];
      return visible.legacyMedia
        ? { ...visible, legacyMediaPageCursor: JSON.stringify(cursor) }
        : visible;
    });
  }
}

/**
 * A size of 0 becomes 1, 2.9 becomes 2 and 500 becomes 100; NaN and the infinities give the
 * default of 20.
 */
function clampSize(size: number): number {
  return Number.isFinite(size) ? Math.min(MAX_PAGE_SIZE, Math.max(1, Math.floor(size))) : PAGE_SIZE;
}

/**
 * A page that promises more must bring a new cursor, or the caller would load the same page
 * without end. A failed page is exempt, because its cursor isn't used.
 */
function requireProgress(page: DatabasePage | null, cursor: LegacyImHistoryCursor): void {
  if (!page || page.failure || !page.hasMore) return;
  if (!page.cursor || page.cursor === cursor.database) {
    throw new Error('LEGACY_IM_HISTORY_CURSOR_STALLED');
  }
}

/** A page that failed is read again with the next one. */
function nextCursor(
  cursor: LegacyImHistoryCursor,
  cachedCount: number,
  page: DatabasePage | null,
): LegacyImHistoryCursor {
  const cache = cursor.cache + cachedCount;
  // No page means that there is no database or that it was read to its end before.
  if (!page) return { ...cursor, cache, databaseDone: true };
  // The cache moves on, say from 20 to 40, while the database keeps its place.
  if (page.failure) return { ...cursor, cache };
  return { ...cursor, cache, database: page.cursor, databaseDone: !page.hasMore };
}
