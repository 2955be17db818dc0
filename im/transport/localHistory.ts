/*
 * Reads and clears the message history that is archived on this device. Window and page reads
 * share one path: take the current owner, apply the private chat's clear boundary, read the
 * archive, check that the read still counts, then index what was found. Reading around one message
 * goes to the archive directly and is guarded by the session alone. Clearing has to reach both the
 * in-memory index and the archive.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { conversationType, type ImConversationKind } from '@/im/model/conversationKey';
import {
  NATIVE_IM_HISTORY_PAGE_SIZE,
  NATIVE_IM_INITIAL_HISTORY_LIMIT,
} from '@/im/model/messageBudget';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { type ImHistoryScope, imHistoryArchive } from '@/im/storage/historyArchive';
import { readImPrivateHistoryBoundary } from '@/im/storage/privateHistoryBoundary';
import { historyOwnerOf, type ImEngineOwner, requireImOwner } from './engineOwner';
import { HistoryRead } from './HistoryRead';
import { historyScope, indexArchived, indexedMessages, messageIndex } from './rememberMessage';

/** The newest archived messages that have no gap between them. */
export async function getLocalImHistoryWindow(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
): Promise<readonly ImTransportMessage[]> {
  const readWindow = (scope: ImHistoryScope) =>
    imHistoryArchive.readWindow(scope, NATIVE_IM_INITIAL_HISTORY_LIMIT);
  // No answer from the archive becomes an empty list here, while getLocalImHistoryPage hands the
  // null on to its caller.
  return (await readArchive(kind, targetId, userId, readWindow)) ?? [];
}

/** Null when the service may have messages in between that aren't archived. */
export async function getLocalImHistoryPage(
  kind: ImConversationKind,
  targetId: string,
  before: number,
  userId: string,
): Promise<readonly ImTransportMessage[] | null> {
  return readArchive(kind, targetId, userId, (scope) =>
    imHistoryArchive.readPage(scope, before, NATIVE_IM_HISTORY_PAGE_SIZE),
  );
}

/** Archived messages on both sides of one; works before the engine does. */
export async function getLocalImGroupHistoryAround(
  targetId: string,
  messageId: string,
  userId: string,
): Promise<readonly ImTransportMessage[]> {
  // Taken before the await, to be compared after it: messages read for a session that has ended
  // meanwhile are not handed out.
  const session = getWalletCoreSessionScope();
  const scope = {
    owner: historyOwnerOf(userId),
    type: conversationType('group'),
    target: targetId,
  };
  const messages = await imHistoryArchive.readAround(scope, messageId, NATIVE_IM_HISTORY_PAGE_SIZE);
  if (session !== getWalletCoreSessionScope()) throw new Error('NATIVE_IM_IDENTITY_STALE');
  return messages;
}

/** Removes what was sent up to a time from this device; without one, all that is there. */
export async function clearLocalImHistory(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
  clearedAt?: number,
): Promise<void> {
  const owner = requireImOwner(userId);
  // Goes up before the first await, so the change is already visible while the archive is still
  // being cleared.
  owner.historyRevision += 1;
  for (const { messageUId, sentTime = 0, pendingTransport } of indexedMessages(kind, targetId)) {
    // The time itself is included: with clearedAt 500, a message sent at 500 goes and one sent at
    // 501 stays. One without a time counts as sent at 0.
    const isCleared = clearedAt === undefined || sentTime <= clearedAt;
    if (messageUId && isCleared && !pendingTransport) messageIndex.delete(messageUId);
  }
  await imHistoryArchive.clear(historyScope(owner, kind, targetId), clearedAt);
  // Comes after the clearing: when this throws, the former owner's archive has been cleared all
  // the same.
  owner.requireCurrent();
}

/** Clears what the private chat's last clear reached, wherever that was made. */
export async function applyPrivateBoundary(
  owner: ImEngineOwner,
  kind: ImConversationKind,
  targetId: string,
): Promise<void> {
  if (kind !== 'private') return;
  const boundary = await readImPrivateHistoryBoundary(owner.userId, targetId);
  // A boundary of 0 means that there is nothing to clear; clearing again up to the same boundary
  // does no harm.
  if (boundary > 0) await imHistoryArchive.clear(historyScope(owner, kind, targetId), boundary);
}

async function readArchive(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
  readMessages: (scope: ImHistoryScope) => Promise<ImTransportMessage[] | null>,
): Promise<readonly ImTransportMessage[] | null> {
  const owner = requireImOwner(userId);
  const read = new HistoryRead(owner);
  // Must come before the read, or messages that the user has cleared elsewhere would show up
  // again.
  await applyPrivateBoundary(owner, kind, targetId);
  const messages = await readMessages(historyScope(owner, kind, targetId));
  // Stands between the last await and the indexing, so that an outdated read puts nothing into the
  // shared index.
  read.requireCurrent();
  // Null passes through as it is; an empty list is truthy and stays an empty list.
  return messages && indexArchived(owner, messages);
}
