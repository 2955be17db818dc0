/*
 * Ties one controller from openCommunityMessages to a React screen. Conversation, pending owner,
 * user, session generation, wallet scope and access choose the controller, and a change in one of
 * them asks for it anew. The screen reads its state through useSyncExternalStore, while effects
 * tell the controller whether the screen is in front and when access may have gone stale.
 * Attachments go through the controller too, which supplies the signal for the upload.
 */
import { useEffect, useMemo, useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import type { CommunityMessage, CommunityMessagesState } from '@/im/model/topics/communityMessages';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import type { NativeImState } from '../nativeImState';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImSelector, useNativeImStateReader } from '../useNativeIm';
import { useNativeImProfilesOf } from '../useNativeImProfilesOf';
import type { CommunityMessageController } from './communityMessageController';
import type { CommunityConversation } from './communityMessagePorts';
import { useCommunityPendingOwner } from './communityOwner';
import { openCommunityMessages } from './openCommunityMessages';
import { uploadCommunityAttachment } from './uploadCommunityAttachment';
import type { GroupTopicAccess } from './useGroupTopicAccess';

export interface CommunityMessagesView extends CommunityMessagesState {
  readonly controller: CommunityMessageController;
  /** Empty while nobody messages. */
  readonly userId: string;
  readonly profiles: NativeImState['profiles'];
  /** Whose drafts these are; null for whoever can't write here at all. */
  readonly owner: string | null;
  readonly focused: boolean;
  readonly sendAttachment: (attachment: ImAttachment) => Promise<boolean>;
}

const MOST_PROFILES = 30;

/** The messages of a topic, channel or thread, for as long as the calling screen shows them. */
export function useCommunityMessages(
  { conversationType, targetId }: CommunityConversation,
  access: GroupTopicAccess,
): CommunityMessagesView {
  const owner = useCommunityPendingOwner();
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  const profiles = useNativeImSelector((state) => state.profiles);
  const walletScope = useSyncExternalStore(
    subscribeWalletCoreSessionScope,
    getWalletCoreSessionScope,
  );
  const readState = useNativeImStateReader();
  // The conversation is taken apart into its two fields, so a caller may pass a new object on each
  // render and keep its controller. A new `access` object does ask again.
  const controller = useMemo(
    () =>
      openCommunityMessages(
        { conversationType, targetId },
        { owner, userId, generation, walletScope, access },
        readState,
      ),
    [conversationType, targetId, owner, userId, generation, walletScope, access, readState],
  );
  const state = useSyncExternalStore(controller.subscribe, controller.snapshot);

  const isInFront = useIsAppActive();
  const focused = useNativeImSceneFocus() && isInFront;
  // When the controller is replaced while focused, React runs the cleanup first: the old one turns
  // inactive before the new one turns active.
  useEffect(() => {
    if (!focused) return;
    controller.setActive(true);
    return () => controller.setActive(false);
  }, [controller, focused]);
  useEffect(() => {
    const check = () => controller.revokeStaleAccess();
    // Checks at once, because a change between the render and this effect would have reached no
    // listener.
    check();
    const unsubscribe = access.subscribe(check);
    return () => {
      unsubscribe();
      // The last check for this pair: after unsubscribing, no change would prompt another.
      check();
    };
  }, [controller, access]);
  useNativeImProfilesOf(findStrangers(state.messages, profiles));

  return {
    ...state,
    controller,
    userId,
    profiles,
    owner,
    focused,
    sendAttachment: (attachment) =>
      controller.prepareAttachment((signal) => uploadCommunityAttachment(attachment, signal)),
  };
}

/**
 * Known senders drop out before the cut. With 40 entries left, the first 30 are returned; once
 * those have profiles, a later render returns the other 10.
 */
function findStrangers(
  messages: readonly CommunityMessage[],
  profiles: NativeImState['profiles'],
): readonly string[] {
  return messages
    .map(({ senderId }) => senderId)
    .filter((senderId) => !profiles.has(senderId))
    .slice(0, MOST_PROFILES);
}
