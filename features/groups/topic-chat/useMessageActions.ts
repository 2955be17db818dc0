/*
 * Works out what the user may do with a message and carries it out. A press stores only the
 * message's id; each render finds that message anew in the current list and describes its actions,
 * so the sheet follows changes to it and closes when it is gone or deleted. Removals go through
 * the conversation's controller, answers and mentions through the draft, and translations through
 * the translation hook. The functions for the rows are kept, while those for the sheet are made
 * anew with each description.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { canRevokeChannelMessage } from '@/im/model/groups/channelPermissions';
import { personName } from '@/im/model/personName';
import {
  type CommunityMessage,
  isRemovedCommunityMessage,
} from '@/im/model/topics/communityMessages';
import type { CommunityRemoval } from '@/im/session/topics/communityMessagePorts';
import type { CommunityMessagesView } from '@/im/session/topics/useCommunityMessages';
import { useLatest } from '@/im/session/useLatest';
import { useScopedState } from '@/im/session/useScopedState';
import type { MessageActions } from './MessageActionsSheet';
import { translatableText } from './messageKind';
import type { MessageRowActions } from './messageRowTypes';
import type { CommunityMessageDraft } from './useCommunityMessageDraft';
import type { CommunityTranslation } from './useCommunityTranslation';

interface MessageActionsOptions {
  readonly messages: CommunityMessagesView;
  readonly draft: CommunityMessageDraft;
  readonly translation: CommunityTranslation;
  readonly canPost: boolean;
  readonly canManageContent: boolean;
  /** Nothing can be done now. */
  readonly disabled: boolean;
  /** Answers and mentions are for chats alone. */
  readonly isChat: boolean;
  /** Left out where nobody has a profile. */
  readonly profileParams?: { readonly groupId: string; readonly topicId: string };
}

/** What can be done with a message: `rows` for the list, `sheet` for the one that was pressed. */
export function useMessageActions(options: MessageActionsOptions) {
  const { messages, draft, translation, canPost, canManageContent, disabled, isChat } = options;
  const { controller, userId, profiles } = messages;
  // What was offered under other rights is closed.
  const rights = [disabled, canPost, canManageContent].join();
  // `rights` reads like 'false,true,false', so a change in one of the three flags gives another
  // scope.
  const [pressedId, setPressedId] = useScopedState<string | null>(rights, null);
  const pressed = messages.messages.find(({ messageId }) => messageId === pressedId);

  const openActions = useLatest((message: CommunityMessage) => {
    if (!disabled && message.deleted !== true) setPressedId(message.messageId);
  });
  const openProfile = useLatest(({ senderId }: CommunityMessage) => {
    const { profileParams } = options;
    if (disabled || !profileParams) return;
    router.push({
      pathname: '/im/social/user/[userId]',
      params: { userId: senderId, ...profileParams },
    });
  });
  const retryTranslation = useLatest((id: string) => translation.inlineProps(id).onRetry());
  const openTranslationSettings = useLatest((id: string) =>
    translation.inlineProps(id).onSettings(),
  );
  // Only the first render's object is kept, so the rows get the same `actions` each time. This
  // relies on useLatest giving functions that run with the values of the newest render.
  const [rows] = useState<MessageRowActions>({
    openActions,
    openProfile,
    retryTranslation,
    openTranslationSettings,
  });

  function canRevoke(message: CommunityMessage): boolean {
    const { sentAt, senderId } = message;
    return canRevokeChannelMessage({
      canPost,
      canManageContent,
      removed: isRemovedCommunityMessage(message),
      own: senderId === userId,
      sentAt: typeof sentAt === 'number' ? sentAt : String(sentAt),
    });
  }

  /** Judged by the message as it is by now. */
  function mutate(kind: CommunityRemoval, { messageId }: CommunityMessage): void {
    // The sheet may have been drawn from an older list, so the message is looked up by its id in
    // the controller's snapshot, and nothing happens if it has gone or been deleted meanwhile.
    const message = controller.snapshot().messages.find((each) => each.messageId === messageId);
    if (disabled || !message || message.deleted === true) return;
    // Deleting needs no right here, while revoking is judged again, because the message may have
    // changed since the sheet offered it.
    if (kind === 'delete' || canRevoke(message)) void controller.mutate(kind, message);
  }

  // An action that isn't allowed is left out of the object, not disabled: spreading false or an
  // empty string adds no property. Removing is part of each description, and a mention needs a
  // message that can be answered and comes from somebody else.
  function describe(message: CommunityMessage): MessageActions {
    const { messageId, senderId } = message;
    const name = personName(profiles.get(senderId));
    const canAnswer = isChat && canPost && !isRemovedCommunityMessage(message);
    return {
      senderName: name || senderId,
      isTranslated: translation.hasTranslation(messageId),
      remove: () => mutate('delete', message),
      ...(canRevoke(message) && { revoke: () => mutate('revoke', message) }),
      ...(canAnswer && { reply: () => draft.replyTo(message) }),
      ...(canAnswer &&
        senderId !== userId && {
          mention: () => draft.mentionUser({ userId: senderId, name: name || senderId }),
        }),
      ...(options.profileParams && { openProfile: () => openProfile(message) }),
      ...(translatableText(message) && { translate: () => translation.open(messageId) }),
    };
  }

  return {
    rows,
    sheet: pressed && pressed.deleted !== true ? describe(pressed) : null,
    closeSheet: () => setPressedId(null),
  };
}
