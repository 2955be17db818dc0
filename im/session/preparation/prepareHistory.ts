/*
 * Fills the first three chats of the list ahead of their opening, in a single idle run that isn't
 * repeated when the app's state changes. For each chat it loads the stored viewport and the latest
 * messages together, and then what the kind of chat needs: access and profile for a private one,
 * members for a group. Chats are taken in turn, and isValid is asked between the steps, so that a
 * lock, a lost connection or the end of the job stops the run.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { nativeImViewportMessageSample, readNativeImTimeline } from '@/im/model/timeline';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import {
  hydrateNativeImChatViewportMemory,
  type NativeImChatViewportMemory,
} from '@/im/storage/viewportMemory';
import { getImConnectionRevision } from '@/im/transport/connectionStatus';
import { appInfo } from '@/platform/app-info/appInfo';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { invalidateGroupChatAccess } from '../caches/chatAccessCaches';
import { loadNativeImPrivateAccess } from '../caches/privateCaches';
import { nativeImResourceScope } from '../caches/resourceCache';
import { chatViewportKey } from '../chatViewportKey';
import { groupMembershipScope } from '../groups/groupChanges';
import { loadNativeImGroupMemberSnapshot } from '../groups/groupMemberSnapshot';
import { groupMemberReadFailure } from '../groups/groupReadFailure';
import { getGroupMembershipRevision } from '../groups/groupRevisions';
import { captureNativeImSession, type NativeImSessionCapture } from '../sessionCapture';
import {
  isAppInFront,
  isAppUnlocked,
  PREPARED_CHATS,
  type PreparationPorts,
} from './preparationRun';

/**
 * Reads the latest messages of the first chats of the list, and who wrote what of them shows first. Gives the
 * function that ends it.
 */
export function prepareHistory({ readState, isCurrent }: PreparationPorts): () => void {
  const controller = new AbortController();
  const { signal } = controller;
  // Noted once for the whole run: after a reconnection the revision differs, and isValid stays
  // false for this job.
  const revision = getImConnectionRevision();
  const isValid = () =>
    !signal.aborted &&
    isAppUnlocked() &&
    isAppInFront() &&
    isCurrent() &&
    getImConnectionRevision() === revision;

  async function preparePrivate(
    { targetId }: NativeImConversation,
    { generation, userId }: NativeImSessionCapture,
  ): Promise<void> {
    if (isGovernanceOffered()) {
      await loadNativeImPrivateAccess(nativeImResourceScope(generation, userId), targetId);
    }
    // Not awaited, so the next chat doesn't wait for the profile.
    if (isValid()) void readState().hydrateProfiles([targetId]);
  }

  async function prepareGroup(
    { key, targetId }: NativeImConversation,
    { generation, userId }: NativeImSessionCapture,
    { anchorMessageId }: NativeImChatViewportMemory,
  ): Promise<void> {
    const scope = groupMembershipScope(generation, userId, targetId);
    const membership = getGroupMembershipRevision(scope);
    // Narrower than isValid: a change of membership in this group makes its load worthless, but
    // not the rest of the run.
    const isWanted = () => isValid() && getGroupMembershipRevision(scope) === membership;
    const requireCurrent = () => {
      if (!isWanted()) throw new Error('IM group membership changed');
    };
    // Read from the state only now, after loadConversation has settled, since the chat may have
    // had no messages before.
    const messages = readState().messages.get(key) ?? [];
    if (messages.length > 0) readNativeImTimeline(messages, true, appInfo.timeZone);
    // The sample is taken around the remembered anchor, so the members loaded are those whose
    // messages show first. System messages are left out, as no writer has to be shown for them.
    const writers = nativeImViewportMessageSample(messages, anchorMessageId)
      .filter(({ system }) => !system)
      .map(({ senderUserId }) => senderUserId);
    try {
      // The user comes first and nobody is asked for twice: for user 'me' and writers 'a', 'me',
      // 'a' this gives 'me', 'a'.
      const members = [...new Set([userId, ...writers])];
      await loadNativeImGroupMemberSnapshot(targetId, scope, members, { signal, requireCurrent });
    } catch (error) {
      // An error thrown by requireCurrent ends up here as well and is dropped, because isWanted is
      // false by then.
      if (!isWanted()) return;
      // A refusal means that the cached access to the group no longer holds, so it is dropped
      // before the failure is reported. The run then goes on with the next chat.
      if (groupMemberReadFailure(error) === 'denied') invalidateGroupChatAccess(scope);
      captureError(error, { operation: 'native_im_group_chat_prefetch', groupId: targetId });
    }
  }

  async function runBatch(): Promise<void> {
    for (const chat of readState().conversations.slice(0, PREPARED_CHATS)) {
      const owner = captureNativeImSession(readState().session);
      if (!isValid() || !owner) return;
      const { kind, targetId } = chat;
      const options = { prefetch: true, background: true, isCurrent: isValid };
      // The two don't depend on each other, so they run side by side. Only the viewport's result
      // is used; the messages are read from the state.
      const [memory] = await Promise.all([
        hydrateNativeImChatViewportMemory(chatViewportKey(chat, owner.userId)),
        readState().loadConversation(kind, targetId, options),
      ]);
      if (!isValid()) return;
      if (kind === 'private') await preparePrivate(chat, owner);
      else await prepareGroup(chat, owner, memory);
    }
  }

  const cancel = scheduleIdleWork(() => {
    // Failures of loadConversation or of a private chat's access land here and end the run, while
    // those of a group's members are handled in prepareGroup.
    runBatch().catch((error) => {
      if (isValid()) captureError(error, { operation: 'native_im_conversation_prefetch' });
    });
  });
  return () => {
    cancel();
    // Cancelling only helps before the run has begun. Aborting makes isValid false and reaches a
    // member load under way through its signal.
    controller.abort();
  };
}
