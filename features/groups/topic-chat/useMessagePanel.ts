/*
 * Builds what a conversation's panel shows and does out of several hooks. useCommunityMessages
 * supplies the messages and their controller; the rights worked out from its state and the options
 * then feed the draft, the media picker, the translations and the message actions, so the order of
 * the calls follows what each one needs. A pending message holds back both text and attachments.
 * The result also carries the notice, a key for redrawing rows and a function that describes a
 * single row.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messagingChat';
import { useEffect, useEffectEvent, useState } from 'react';
import { COMMUNITY_ATTACHMENT_MAX_BYTES } from '@/im/model/attachmentPolicy';
import { personName } from '@/im/model/personName';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import type { CommunityConversation } from '@/im/session/topics/communityMessagePorts';
import { useCommunityMessages } from '@/im/session/topics/useCommunityMessages';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useNativeImGroupMemberSnapshot } from '../../chat-kit/useNativeImGroupMemberSnapshot';
import { useNativeImMediaPicker } from '../../chat-kit/useNativeImMediaPicker';
import { recordText } from '../../messaging-kit/recordText';
import { useCommunityMessageDraft } from './useCommunityMessageDraft';
import { useCommunityTranslation } from './useCommunityTranslation';
import { useCommunityVisibleRead } from './useCommunityVisibleRead';
import { useMessageActions } from './useMessageActions';

export interface MessagePanelOptions extends CommunityConversation {
  canPost: boolean;
  /** The user may write on, but nothing goes out yet. */
  isSendingPaused?: boolean;
  /** Other people's messages, too. */
  canManageContent: boolean;
  /** Of the conversation's group. */
  access: GroupTopicAccess;
  /** Whether what is seen counts as read. */
  readVisible?: boolean;
  /** Told when the user may not read here. */
  onAccessFailure?: (error: MessageKey) => void;
  /** Bubbles with answers and mentions, in place of cards. */
  appearance?: 'community' | 'chat';
  /**
   * Turns on the lookup of members and, in a CHANNEL conversation, the opening of profiles; both
   * stay off when it is empty or absent.
   */
  parentGroupId?: string;
  /**
   * Goes along when a profile is opened; `targetId` stands in for it when it is empty or absent.
   */
  parentTopicId?: string;
  /** Somebody to be mentioned once. */
  mentionUserId?: string;
  /**
   * Goes before the name from the profile; with neither, the mention waits.
   */
  mentionName?: string;
  onMentionConsumed?: () => void;
  /** What the user had written here; each change of it is told. */
  initialDraft?: string;
  onDraftChange?: (text: string) => void;
}

export type MessagePanelView = ReturnType<typeof useMessagePanel>;

/** Brings together what one conversation shows, and what can be done in it. */
export function useMessagePanel(options: MessagePanelOptions) {
  const { conversationType, targetId, access, appearance, parentGroupId = '' } = options;
  const { readVisible = true } = options;
  const t = useT();
  const isChat = appearance === 'chat';
  const messages = useCommunityMessages({ conversationType, targetId }, access);
  const { controller, userId, profiles, focused, hydrated, denied, pending, error } = messages;
  const owner = useKnownOwner(messages.owner);
  const disabled = !focused || !hydrated || denied;
  const canPost = options.canPost && !denied;
  const canManageContent = options.canManageContent && !denied;
  // Stricter than `canPost`: a disabled panel, a pending message or a pause stops sending without
  // taking away the right to post.
  const canSend = canPost && !disabled && pending === null && !options.isSendingPaused;

  const draft = useCommunityMessageDraft({
    owner,
    initialValue: options.initialDraft,
    onChange: options.onDraftChange,
    canSend,
    allowMentions: isChat,
    pending,
    rejected: messages.rejected,
    controller,
    visibleMessages: messages.messages,
  });
  useFirstMention(options, personName(profiles.get(options.mentionUserId ?? '')), canSend, draft);
  const [pickerError, setPickerError] = useState<string | null>(null);
  const scope = `${conversationType}:${targetId}`;
  // `onSend` gives true if sendAttachment does, or if the controller holds a pending message
  // afterwards. The snapshot is read after the wait, because `pending` from this render may be out
  // of date by then.
  const picker = useNativeImMediaPicker({
    scope: `community-media:${scope}`,
    enabled: canPost && !disabled,
    blocked: pending !== null,
    canPickManaged: true,
    maxUploadBytes: COMMUNITY_ATTACHMENT_MAX_BYTES,
    // One that is kept says itself what becomes of it.
    onSend: async (attachment) =>
      (await messages.sendAttachment(attachment)) || controller.snapshot().pending !== null,
    onError: setPickerError,
  });

  // The access revision is part of the scope: with target 't1', going from revision 3 to 4 turns
  // 'CHANNEL:t1:3' into 'CHANNEL:t1:4'.
  const translation = useCommunityTranslation(`${scope}:${access.revision}`, messages);
  const actions = useMessageActions({
    messages,
    draft,
    translation,
    canPost,
    canManageContent,
    disabled,
    isChat,
    profileParams:
      parentGroupId && conversationType === 'CHANNEL'
        ? { groupId: parentGroupId, topicId: options.parentTopicId || targetId }
        : undefined,
  });
  const [isAtBottom, setAtBottom] = useState(true);
  const onSeen = useCommunityVisibleRead({ ...messages, readVisible, isAtBottom });
  // Without a group there is nobody to look up. Otherwise the Set below names each sender once:
  // 'a', 'b', 'a' becomes 'a', 'b'.
  const senderIds = parentGroupId ? messages.messages.map(({ senderId }) => senderId) : [];
  const members = useNativeImGroupMemberSnapshot(parentGroupId, [...new Set(senderIds)]);
  const tellRefusal = useEffectEvent((key: MessageKey) => options.onAccessFailure?.(key));
  // Depends on the error alone, so a refusal that stays the same isn't told again with each
  // render, and a new callback doesn't set it off either.
  useEffect(() => {
    if (error === 'community.messages.unavailable') tellRefusal(error);
  }, [error]);

  // A message that waits says so itself.
  const isTold = pending !== null && error === 'community.messages.requestFailed';

  return {
    messages,
    draft,
    picker,
    translation,
    actions,
    onSeen,
    isAtBottom,
    setAtBottom,
    canPost,
    canSend,
    // A picker error left standing would keep `canRefresh` false and go before the conversation's
    // own error in `notice`.
    sendText: () => {
      setPickerError(null);
      void draft.send();
    },
    /** What went wrong, and whether looking again helps. */
    notice: draft.error ?? pickerError ?? (isTold || !error ? null : t(error)),
    canRefresh: draft.error === null && pickerError === null,
    /** Another one when rows have to be drawn anew. */
    rowKey: [translation.revision, profiles, members.members, members.verified, disabled],
    // Joins a message with what is known of its sender. A sender without a known name gets the
    // general member label, and titles are given only while the member list is verified. The
    // quote, the date label and the translation that a row also takes are left to the caller.
    describeRow: (message: CommunityMessage) => {
      const { senderId } = message;
      const member = members.members.find((each) => each.userId === senderId);
      return {
        message,
        isOwn: senderId === userId,
        senderName: personName(profiles.get(senderId)) || t('community.messages.member'),
        senderPortraitUri: recordText(profiles.get(senderId), 'portraitUri') || undefined,
        groupTitles: members.verified ? member?.catalogTitles : undefined,
        hasProfiles: parentGroupId !== '' && conversationType === 'CHANNEL',
        disabled,
        actions: actions.rows,
      };
    },
  };
}

/** Whose draft it is, also while their session is being renewed. */
function useKnownOwner(owner: string | null): string {
  const [known, setKnown] = useState(owner);
  // Setting state during the render makes React render again at once; the comparison keeps that
  // from looping. Owners 'a', null and 'b' in turn give 'a', 'a' and 'b'.
  if (owner && owner !== known) setKnown(owner);
  return owner ?? known ?? '';
}

/**
 * Waits until sending is possible and a name is known, then puts the mention into the draft and
 * tells the caller.
 */
function useFirstMention(
  options: MessagePanelOptions,
  knownName: string,
  canSend: boolean,
  draft: Pick<ReturnType<typeof useCommunityMessageDraft>, 'mentionUser'>,
): void {
  const { mentionUserId: userId, mentionName, onMentionConsumed } = options;
  const name = mentionName || knownName;
  const mention = useEffectEvent(() => {
    draft.mentionUser({ userId, name });
    onMentionConsumed?.();
  });
  // The effect follows this flag alone, so the mention is made whenever it turns true, also after
  // a pause in sending, unless the caller has dropped the user id by then.
  const isDue = canSend && Boolean(userId) && name !== '';
  useEffect(() => {
    if (isDue) mention();
  }, [isDue]);
}
