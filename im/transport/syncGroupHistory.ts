/*
 * Brings the archive of a group up to date from its stored cursor, and hands each page to the
 * caller once it is saved. The changes of one page serve as the position from which the next is
 * requested. Where there is no cursor to follow, or the service or the page rules out going on,
 * the result tells the caller to read the newest page instead. Each wait is followed by a check
 * that the read is still current, so that a late answer is not handed over.
 */
import { captureError } from '@/api/log/captureError';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import {
  getTransportHistory,
  isTransportHistoryCursorRejected,
} from '@/im/requests/transportRequests';
import type { ImGroupHistoryChanges, ImGroupHistoryPosition } from '@/im/storage/history/types';
import { type ImHistoryScope, imHistoryArchive } from '@/im/storage/historyArchive';
import { type ImEngineOwner, requireImOwner } from './engineOwner';
import { isVisibleInGroup, removeIndexedGroupChanges } from './groupChanges';
import { HistoryRead } from './HistoryRead';
import { groupHistoryChanges, type HistoryPage, readHistoryPage } from './historyPage';
import { historyScope, indexArchived, mapEnvelopes } from './rememberMessage';

/**
 * "head": the newest page has to be read. "reset": the same, and of what is shown only unsent messages
 * still count. "synced": the archive has all that happened, or the next call goes on.
 */
export type ImGroupSyncResult = 'head' | 'reset' | 'synced';

export interface ImGroupHistoryDelta extends ImGroupHistoryChanges {
  readonly messages: readonly ImTransportMessage[];
}

interface Sync {
  readonly owner: ImEngineOwner;
  readonly read: HistoryRead;
  readonly scope: ImHistoryScope;
}

/**
 * One call asks for at most 3 pages of 20, so 60 entries. If there is more, it still ends as
 * "synced", and the next call goes on from the saved position.
 */
const MAX_PAGES = 3;
const PAGE_SIZE = 20;

/** Follows a group's changes from where it was left, and hands over each page of them. */
export async function syncImGroupHistory(
  targetId: string,
  userId: string,
  isWanted: () => boolean,
  onDelta: (delta: ImGroupHistoryDelta) => void,
): Promise<ImGroupSyncResult> {
  const owner = requireImOwner(userId);
  const read = new HistoryRead(owner, isWanted);
  const sync: Sync = { owner, read, scope: historyScope(owner, 'group', targetId) };
  let position = await readPosition(sync);
  // A position that could not be read ends here too, as null: a storage failure costs a fresh
  // read, not an error.
  if (!position?.cursor) return 'head';
  for (let count = 0; count < MAX_PAGES; count++) {
    const page = await requestChanges(sync, position.cursor);
    // A refused cursor drops the stored history, as changes may have been missed. A page without
    // usable changes below resets the position but keeps the history.
    if (page === 'refused') return resetPosition(sync, position.cursor, true);
    const changes = groupHistoryChanges(page);
    if (!changes) return resetPosition(sync, position.cursor, false);
    // This comes before saving, so that a page which fails the check never reaches the archive or
    // the caller.
    requireProgress(position, changes);
    onDelta({ ...changes, messages: await saveChanges(sync, position.cursor, page, changes) });
    if (!changes.hasMore) break;
    position = changes;
  }
  return 'synced';
}

async function readPosition({ read, scope }: Sync): Promise<ImGroupHistoryPosition | null> {
  try {
    return await imHistoryArchive.readGroupPosition(scope);
  } catch (error) {
    captureError(error, { operation: 'im_group_history_position_read' });
    return null;
  } finally {
    // A throw in `finally` replaces the null returned above, so an outdated read stops here even
    // when storage failed.
    read.requireCurrent();
  }
}

async function requestChanges(
  { owner, read, scope }: Sync,
  afterCursor: string,
): Promise<HistoryPage | 'refused'> {
  const request = {
    targetId: scope.target,
    conversationType: 'GROUP',
    afterCursor,
    limit: PAGE_SIZE,
  } as const;
  try {
    const answer = await getTransportHistory(request, owner.signal);
    read.requireCurrent();
    return readHistoryPage(answer, request);
  } catch (error) {
    // Checked before the error is judged: a read that is no longer wanted must not reset the
    // position.
    read.requireCurrent();
    if (isTransportHistoryCursorRejected(error)) return 'refused';
    throw error;
  }
}

/** Without its stored history when there may be a gap behind it. */
async function resetPosition(
  { read, scope }: Sync,
  cursor: string,
  drop: boolean,
): Promise<ImGroupSyncResult> {
  const isReset = await imHistoryArchive.resetGroupPosition(scope, cursor, drop, read.isCurrent);
  if (!isReset) throw new Error('IM_HISTORY_CHANGED');
  read.requireCurrent();
  return drop ? 'reset' : 'head';
}

function requireProgress(position: ImGroupHistoryPosition, changes: ImGroupHistoryChanges): void {
  // More to come after the same cursor would fetch the same page again. On the last page an
  // unchanged cursor is fine.
  if (changes.hasMore && changes.cursor === position.cursor) {
    throw new Error('IM_GROUP_HISTORY_CURSOR_STALLED');
  }
  // The clear mark may stay or rise: after 40, another 40 passes and 35 throws.
  if (changes.clearSequence < position.clearSequence) {
    throw new Error('IM_GROUP_HISTORY_CLEAR_REGRESSED');
  }
}

/** Gives the messages of the page that can be seen. */
async function saveChanges(
  { owner, read, scope }: Sync,
  cursor: string,
  page: HistoryPage,
  changes: ImGroupHistoryChanges,
): Promise<readonly ImTransportMessage[]> {
  const messages = mapEnvelopes(owner, page.messages).filter(isVisibleInGroup(changes));
  const visible = await imHistoryArchive.saveGroupDelta(
    scope,
    cursor,
    messages,
    changes,
    read.isCurrent,
  );
  read.requireCurrent();
  // The index follows only after the archive has saved. What the changes remove leaves it first,
  // then the visible messages go in.
  removeIndexedGroupChanges(scope.target, changes);
  return indexArchived(owner, visible);
}
