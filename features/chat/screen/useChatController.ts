import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageRules';
import { router } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';
import { Keyboard } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { mayManageChat } from '@/im/session/sending/sendRules';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { useImGroupGovernance } from '../../chat-kit/useImGroupGovernance';
import { useImPrivateRelationship } from '../../chat-kit/useImPrivateRelationship';
import { useNativeImConversation } from '../../chat-kit/useNativeImConversation';
import { useNativeImGroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import { normalizeBrowserUrl } from '../../dapp-browser/normalizeBrowserUrl';
import { recordText } from '../../messaging-kit/recordText';
import type { NativeImChatProps } from '../chatSurfaces';
import { withNativeImSearchResume } from '../search/withNativeImSearchResume';
import { useChatActionRouter } from './useChatActionRouter';
import { useChatContent } from './useChatContent';
import { useChatMessageActions } from './useChatMessageActions';
import { useChatWriting } from './useChatWriting';
import { useSendRestriction } from './useSendRestriction';
import { useSurfaceReady } from './useSurfaceReady';

/** Brings together what an open chat shows and what can be done in it. */
export function useChatController(chat: NativeImChatProps, onSurfaceReady: () => void) {
  const { kind, targetId } = chat;
  const isFocused = useNativeImSceneFocus();
  const conversation = useNativeImConversation(kind, targetId);
  const userId = conversation.payload?.userId;
  // Without the session: when that is renewed, what the user was writing stays.
  const scope = [userId, kind, targetId].join(':');
  const content = useChatContent(chat, conversation);
  useSurfaceReady(conversation, content, onSurfaceReady);

  const groupId = kind === 'group' ? targetId : '';
  const group = useNativeImGroupChatInfo(groupId, content.search.messages, chat.messageId);
  const governance = useImGroupGovernance(groupId);
  const restriction = useSendRestriction(group, conversation.connection);
  const isManager = useNativeImSelector((state) => mayManageChat(state, kind, targetId));
  const { relationship, consumeSentMessage } = useImPrivateRelationship(
    kind,
    recordText(conversation.profile, 'socialUid') ||
      recordText(conversation.privateConversation, 'otherSocialUid'),
    targetId,
  );
  const mayWritePrivately =
    conversation.payload?.permissions.privateChatEnabled === true && relationship?.canSend === true;
  const mayWrite = groupId ? group.canCompose : mayWritePrivately;
  const canCompose = isFocused && mayWrite;
  const writing = useChatWriting({
    kind,
    targetId,
    scope,
    userId,
    canCompose,
    isManager,
    sender: withNativeImSearchResume(conversation, content.search.resumeLatest),
    onPrivateMessageSent: consumeSentMessage,
  });
  const { sheet, reactions, groupPin } = useChatMessageActions({
    chat,
    conversation,
    canCompose,
    isManager,
    writing,
    resumeLatest: content.search.resumeLatest,
  });

  const leave = useEffectEvent(() => {
    // The field stays mounted with its chat, and would hold the keyboard up over the next page.
    Keyboard.dismiss();
    writing.setTrayOpen(false);
    sheet.close();
  });
  useLayoutEffect(() => (isFocused ? () => leave() : undefined), [isFocused]);

  const actions = useChatActionRouter({
    scope,
    isFocused,
    actions: {
      longPress: sheet.show,
      react: (message, id) => void (canCompose && reactions.toggle(message, id)),
      openLink,
    },
  });
  /** Strangers can't lead the user anywhere with a tap. */
  const isLinkSafe = ({ outgoing }: NativeImMessage) =>
    kind === 'group' || outgoing || relationship?.friend === true;

  return {
    scope,
    conversation,
    content,
    relationship,
    group,
    governance,
    groupPin,
    restriction: groupId ? restriction : undefined,
    canCompose,
    isManager,
    writing,
    sheet,
    reactions,
    actions,
    isLinkSafe,
  };
}

function openLink(link: string): void {
  const url = normalizeBrowserUrl(link);
  if (url) router.push(inBrowser(url));
}
