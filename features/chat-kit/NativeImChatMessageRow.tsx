/*
 * Turns one message into the props of `ImMessageRow`: it looks up the stored profiles the message
 * needs, settles whose name and picture to show, and binds the chat's actions to this message.
 * Message data comes in as props, while profiles are read from the session through selectors. What
 * the user may do is told by handing down a callback or leaving it undefined, so the rules for
 * reactions, mentions and profile links stand together here. Screens are opened by plain functions
 * below the component, which push a route and keep no state.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingKit';
import { router } from 'expo-router';
import { memo } from 'react';
import { nativeImCallSummaryDisplaySender } from '@/im/model/conversationRow';
import { groupMemberName } from '@/im/model/groups/groupMembers';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { recordText } from '../messaging-kit/recordText';
import type { ImMessageReaction } from './actions/reactionSummaries';
import type { NativeImChatMessageActions } from './chatMessageActions';
import { resolveNativeImGroupMessageProfile } from './resolveNativeImGroupMessageProfile';
import { ImMessageRow } from './row/ImMessageRow';
import type { TranslationState } from './translation/types';
import { useMessageSenderName } from './useMessageSenderName';
import type { GroupRoleBadge } from './useNativeImGroupChatInfo';

interface NativeImChatMessageRowProps {
  item: NativeImMessage;
  /** The group's record of whoever the message counts as being from. */
  member?: ImGroupMember;
  groupRole?: GroupRoleBadge;
  /**
   * Unset in a chat that is no group; mentions and governance details are then not offered.
   */
  groupId?: string;
  currentUserId: string;
  reactions: readonly ImMessageReaction[];
  formatExactTime: (time: number) => string;
  /**
   * Decides about mentions as well as reactions.
   */
  canReact: boolean;
  linksEnabled: boolean;
  attachmentsEnabled: boolean;
  translationState?: TranslationState;
  actions: NativeImChatMessageActions;
}

/** One message of an open chat. */
export const NativeImChatMessageRow = memo(function NativeImChatMessageRow(
  props: NativeImChatMessageRowProps,
) {
  // The component is memoized and compares props by identity. `actions`, `reactions` and
  // `formatExactTime` should therefore stay the same objects between renders, or a long list draws
  // its rows again for nothing.
  const { item, member, groupRole, groupId, currentUserId, canReact, actions } = props;
  const { translationState } = props;
  const operationId = item.governanceOperationId;
  // Name, picture, mention and profile link all go by this one id, so they can't point at
  // different people.
  const senderId = nativeImCallSummaryDisplaySender(item);
  // The empty id keeps the selector below running on each render, as hooks must, for messages
  // without a purchase too.
  const buyerId = item.marudoPurchase?.buyerUserId ?? '';
  const sender = useNativeImSelector(({ profiles }) => profiles.get(senderId));
  const buyer = useNativeImSelector(({ profiles }) => profiles.get(buyerId));
  const profile = resolveNativeImGroupMessageProfile(sender, member);
  // The stored profile is asked for a name first, and the resolved group profile only if that
  // gives an empty one. The member's `displayName` goes to the hook apart from them.
  const senderName = useMessageSenderName(
    senderId,
    nameOf(sender) || nameOf(profile),
    recordText(member, 'displayName'),
  );
  // Both ids have to be known. Without the check on `currentUserId`, the user's own messages would
  // count as somebody else's while that id is still empty. Sender 'u2' read by 'u1' gives true;
  // 'u1' read by 'u1', or an empty id on either side, gives false.
  const isOther = senderId !== '' && currentUserId !== '' && senderId !== currentUserId;
  /** Everybody reads it: the user's own name for somebody stays out. */
  const mention = () =>
    actions.mentionUser(
      senderId,
      groupMemberName(member ?? { userId: senderId }, sender, senderId),
    );
  return (
    <ImMessageRow
      item={item}
      currentUserId={currentUserId}
      profile={profile}
      senderName={senderName}
      groupRole={groupRole}
      groupTitles={member?.catalogTitles}
      purchaseBuyerProfile={buyer}
      reactions={props.reactions}
      formatExactTime={props.formatExactTime}
      linksEnabled={props.linksEnabled}
      attachmentsEnabled={props.attachmentsEnabled}
      translation={
        translationState && {
          state: translationState,
          onRetry: () => actions.retryTranslation(item.id),
          onSettings: () => actions.openTranslationSettings(item.id),
        }
      }
      onReact={canReact ? (id) => actions.react(item, id) : undefined}
      onLongPress={() => actions.longPress(item)}
      onOpenLink={actions.openLink}
      onGovernanceDetails={
        groupId && operationId ? () => openGovernance(groupId, operationId) : undefined
      }
      onOpenContact={openContact}
      onOpenLiveRoom={openLiveRoom}
      onOpenProfile={isOther ? () => openProfile(senderId, groupId) : undefined}
      onMention={isOther && groupId && canReact ? mention : undefined}
      onOpenRedPacket={actions.openRedPacket}
    />
  );
});

/**
 * May still return an empty string, which lets the caller go on to its next candidate with `||`.
 */
function nameOf(profile: ImRecord | undefined): string {
  return personName(profile) || recordText(profile, 'address');
}

/**
 * The row makes a callback for this only when both ids are non-empty.
 */
function openGovernance(groupId: string, operationId: string): void {
  router.push({ pathname: '/im/groups/[groupId]/governance', params: { groupId, operationId } });
}

function openContact(uid: string): void {
  router.push({ pathname: '/im/social/qr-user', params: { uid } });
}

function openLiveRoom(roomId: string): void {
  router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
}

/**
 * `groupId` goes along where there is one, so the profile is opened with the group it was reached
 * from.
 */
function openProfile(userId: string, groupId: string | undefined): void {
  router.push({ pathname: '/im/social/user/[userId]', params: { userId, groupId } });
}
