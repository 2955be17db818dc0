import type { ImConversationKind } from '@/im/model/conversationKey';
import type { LegacyImOwner } from '@/platform/native-modules/types';
import type { LegacyImDatabasePage, LegacyImHistoryDatabase } from '../legacyHistoryDatabase';

export interface DatabasePage extends LegacyImDatabasePage {
  /** Why the page is not what it should be; it is read again then. */
  readonly failure?: unknown;
  readonly isMediaRebuilt: boolean;
  /** Whether the files that the page names are gone. */
  readonly isMediaGone: boolean;
}

/** Media that need the reader's cache to start anew are asked for once more after that. */
export async function readDatabasePage(
  database: LegacyImHistoryDatabase,
  owner: LegacyImOwner,
  kind: ImConversationKind,
  targetId: string,
  cursor: string | undefined,
  size: number,
): Promise<DatabasePage> {
  const read = () => database.readMessages(owner, kind, targetId, cursor, size);
  let page: LegacyImDatabasePage = { messages: [], hasMore: true, cursor };
  let isReleased = false;
  let isReadAgain = false;
  try {
    page = await read();
    if (needsMediaRebuild(page)) {
      await database.release(owner.scopeKey);
      isReleased = true;
      page = await read();
      isReadAgain = true;
      if (needsMediaRebuild(page)) throw new Error('LEGACY_IM_MEDIA_CACHE_REBUILD_REQUIRED');
    }
    return { ...page, isMediaRebuilt: isReleased, isMediaGone: false };
  } catch (failure) {
    const isMediaGone = isReleased && !isReadAgain;
    return { ...page, failure, isMediaRebuilt: isReleased, isMediaGone };
  }
}

function needsMediaRebuild({ messages }: LegacyImDatabasePage): boolean {
  return messages.some(
    (message) => message.legacyMedia?.reason === 'cache-budget-rebuild-required',
  );
}
