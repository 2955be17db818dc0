/*
 * Loads what the first groups of the list allow the user, so that this is known before one is
 * opened. Stored data is taken at once, while the requests wait for idle time and run again when
 * the app's state changes. Each batch goes through the groups one by one, and the shared queue
 * keeps it from overlapping with another job's request or hurrying after a failure. A group's
 * membership revision, noted before its load, decides whether the outcome still counts.
 */
import { captureError } from '@/api/log/captureError';
import { prewarmNativeImChatViewportMemories } from '@/im/storage/viewportMemory';
import { groupChatInfoCache } from '../caches/chatAccessCaches';
import { chatViewportKey } from '../chatViewportKey';
import { classifyCommunityFailure } from '../groups/communityFailure';
import { groupMembershipScope } from '../groups/groupChanges';
import { loadNativeImGroupChatSnapshot } from '../groups/groupChatSnapshot';
import { readNativeImGroupContext, restoreNativeImGroupContext } from '../groups/groupContext';
import { getGroupMembershipRevision } from '../groups/groupRevisions';
import { captureNativeImSession, type NativeImSessionCapture } from '../sessionCapture';
import {
  firstGroupIds,
  isAppInFront,
  isAppUnlocked,
  PREPARED_CHATS,
  type PreparationPorts,
  type PreparationQueue,
  runInIdleTime,
} from './preparationRun';

const LONGEST_WAIT_MS = 200;
/**
 * Takes what this phone has stored of the first chats of the list, then asks what their groups allow the
 * user. Gives the function that ends it.
 */
export function prepareGroupAccess(
  { readState, isCurrent }: PreparationPorts,
  queue: PreparationQueue,
): () => void {
  const controller = new AbortController();
  let isAlive = true;
  // Asked before each group, because the lock, the app's state or the list may change while the
  // group before it loads.
  const canRun = () => isAlive && isCurrent() && isAppUnlocked() && isAppInFront();

  function report(error: unknown, operation: string, groupId: string): void {
    if (isAlive && isCurrent()) captureError(error, { operation, groupId });
  }

  function takeStored({ generation, userId }: NativeImSessionCapture): void {
    const first = readState().conversations.slice(0, PREPARED_CHATS);
    void prewarmNativeImChatViewportMemories(first.map((chat) => chatViewportKey(chat, userId)));
    // Restoring isn't awaited: the groups are read from storage side by side, and one that fails
    // is reported without holding up the others.
    for (const groupId of firstGroupIds(readState())) {
      if (!isCurrent()) return;
      restoreNativeImGroupContext(groupMembershipScope(generation, userId, groupId)).catch(
        (error) => report(error, 'native_im_group_disk_preparation', groupId),
      );
    }
  }

  async function loadAccess(
    groupId: string,
    { generation, userId }: NativeImSessionCapture,
  ): Promise<void> {
    const scope = groupMembershipScope(generation, userId, groupId);
    const revision = getGroupMembershipRevision(scope);
    const isWanted = () => isCurrent() && getGroupMembershipRevision(scope) === revision;
    const isKnown = groupChatInfoCache.read(scope)?.revision === revision;
    // Both are needed to skip the request: access info cached for this very revision, and a
    // context that is still fresh.
    if (isKnown && readNativeImGroupContext(scope)?.fresh) return;
    const requireCurrent = () => {
      if (!isWanted()) throw new Error('IM group access scope changed');
    };
    const { signal } = controller;
    try {
      const load = loadNativeImGroupChatSnapshot(groupId, scope, revision, {
        signal,
        requireCurrent,
      });
      // The load has already begun here. The queue only keeps hold of it, so that the next batch,
      // of this job or another, can wait for it in settled.
      const { failure } = await queue.run(load);
      // A load can also resolve with a failure inside. Throwing it sends both kinds through the
      // same handling below.
      if (failure !== undefined) throw failure;
    } catch (error) {
      const kind = classifyCommunityFailure(error);
      // These outcomes concern this one group or an outdated scope, so no cool-down is set and the
      // batch moves on to the next group.
      if (!isWanted() || kind === 'unavailable' || kind === 'conflict') return;
      // This ends the batch too: mustWait is then true for the next group of the same generation.
      queue.coolDown(generation, error);
      if (kind === 'requestFailed') report(error, 'native_im_group_access_prefetch', groupId);
    }
  }

  async function runBatch(): Promise<void> {
    await queue.settled();
    for (const groupId of firstGroupIds(readState())) {
      // The session is captured anew for each group, so a sign-in during the batch isn't mixed
      // with the user before.
      const owner = captureNativeImSession(readState().session);
      if (!canRun() || !owner || queue.mustWait(owner.generation)) return;
      await loadAccess(groupId, owner);
    }
  }

  const owner = captureNativeImSession(readState().session);
  if (owner) takeStored(owner);
  const end = runInIdleTime(runBatch, isAppInFront, LONGEST_WAIT_MS);
  return () => {
    isAlive = false;
    end();
    // Another count of groups, say, lets the running load finish.
    if (!isCurrent()) controller.abort();
  };
}
