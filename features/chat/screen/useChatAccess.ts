/*
 * Derives whether the user may write, attach, call and use red packets in a chat, and the reason
 * to show when they can't write. The group and the private hooks both run on every render, because
 * hooks can't be called conditionally; the group info and the private governance get an empty id
 * in the other kind of chat. The kind then picks which of the two answers counts, and focus and
 * connection are applied last, since some of the results must not depend on them.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImPrivateGovernance } from '@/im/session/contacts/useNativeImPrivateGovernance';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { mayManageChat } from '@/im/session/sending/sendRules';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useImPrivateRelationship } from '../../chat-kit/useImPrivateRelationship';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import { useNativeImGroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import { recordText } from '../../messaging-kit/recordText';
import type { NativeImChatProps } from '../chatSurfaces';
import {
  describeLostConnection,
  useGroupSendRestriction,
  usePrivateSendRestriction,
} from './useSendRestriction';

export type ChatAccess = ReturnType<typeof useChatAccess>;

/** What the user may do in the chat, and why not. */
export function useChatAccess(
  { kind, targetId, messageId }: NativeImChatProps,
  conversation: NativeImConversationView,
  messages: readonly NativeImMessage[],
) {
  const { payload, connection, error, profile, privateConversation } = conversation;
  const isGroup = kind === 'group';
  const isFocused = useNativeImSceneFocus();
  const isManager = useNativeImSelector((state) => mayManageChat(state, kind, targetId));
  const group = useNativeImGroupChatInfo(isGroup ? targetId : '', messages, messageId);
  // The social id comes from the profile first, and from the private conversation when the profile
  // has none.
  const { relationship, hasFailed, consumeSentMessage, refreshRelationship } =
    useImPrivateRelationship(
      kind,
      recordText(profile, 'socialUid') || recordText(privateConversation, 'otherSocialUid'),
      targetId,
    );
  const privateGovernance = useNativeImPrivateGovernance(isGroup ? '' : targetId);
  const groupRestriction = useGroupSendRestriction(group, connection);
  const privateRestriction = usePrivateSendRestriction(payload?.permissions);
  const { rtc, privateCalls } = useImCapabilities();
  // All three must agree. Until the payload is there its permission is undefined, which counts as
  // no.
  const hasCalls = payload?.permissions.privateCallEnabled === true && rtc && privateCalls;
  // An older service leaves it to the account alone.
  const isLetThrough = privateGovernance.legacy || privateGovernance.state?.canCall === true;
  // Other states than an error don't take away the right to write.
  const isLost = connection === 'error';
  const restriction = isGroup ? groupRestriction : privateRestriction;
  // Needs a definite yes from both the permissions and the relationship, so nothing can be written
  // to a person while either is still unknown.
  const mayWritePrivately =
    payload?.permissions.privateChatEnabled === true && relationship?.canSend === true;
  const mayWrite = isGroup ? group.canCompose : mayWritePrivately;
  // Here the unknown counts as yes: with no governance state yet, undefined !== false is true.
  // Only an explicit false stops attachments in a private chat.
  const canAttach = isGroup || privateGovernance.state?.canSendAttachments !== false;
  return {
    group,
    relationship,
    privateGovernance,
    consumeSentMessage,
    rights: {
      isKnown: isGroup || relationship !== undefined,
      hasFailed,
      // Starts both reads side by side and waits for neither; the new answers arrive through the
      // hooks.
      readAgain: () => {
        void privateGovernance.reload();
        void refreshRelationship();
      },
    },
    isManager,
    restriction: restriction ?? (isLost ? describeLostConnection(error) : undefined),
    canCall: !isGroup && isFocused && hasCalls && relationship !== undefined && isLetThrough,
    canCompose: isFocused && !isLost && mayWrite,
    canAttach,
    // Whatever the focus and the connection do: they come and go while somebody pays.
    packetAccess: payload
      ? { canSend: mayWrite && canAttach, canRead: !isGroup || group.canRead }
      : null,
  };
}
