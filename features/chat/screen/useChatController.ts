/*
 * Wires the hooks of an open chat together and returns one record for the screen. The conversation
 * comes first; the content is built from it, the access from both, and writing, message actions
 * and mentions from the access. Going back to the latest messages is handed from the search to
 * whatever starts writing. When the chat loses focus, everything that lies open over it is closed.
 * The message actions pass through a router that ties them to this chat's scope and focus.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageRules';
import { router } from 'expo-router';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useImGroupGovernance } from '@/im/session/groups/useImGroupGovernance';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { useNativeImConversation } from '../../chat-kit/useNativeImConversation';
import { normalizeBrowserUrl } from '../../dapp-browser/normalizeBrowserUrl';
import type { NativeImChatProps } from '../chatSurfaces';
import { withNativeImSearchResume } from '../search/withNativeImSearchResume';
import { useChatAccess } from './useChatAccess';
import { useChatActionRouter } from './useChatActionRouter';
import { useChatContent } from './useChatContent';
import { useChatMention } from './useChatMention';
import { useChatMessageActions } from './useChatMessageActions';
import { useChatPackets } from './useChatPackets';
import { useChatTranslation } from './useChatTranslation';
import { useChatWriting } from './useChatWriting';
import { useSurfaceReady } from './useSurfaceReady';

/** Brings together what an open chat shows and what can be done in it. */
export function useChatController(chat: NativeImChatProps, onSurfaceReady: () => void) {
  const { kind, targetId } = chat;
  const isFocused = useNativeImSceneFocus();
  const conversation = useNativeImConversation(kind, targetId);
  // Keeps its last value while the payload is gone, so the scope below stays the same during a
  // renewal.
  const userId = useChatUser(conversation.payload?.userId);
  // Without the session: when that is renewed, what the user was writing stays.
  const scope = [userId, kind, targetId].join(':');
  const content = useChatContent(chat, conversation);
  useSurfaceReady(conversation, content, onSurfaceReady);

  // Empty for a private chat; the group hook is still called, as hooks have to be.
  const groupId = kind === 'group' ? targetId : '';
  const governance = useImGroupGovernance(groupId, 'chat');
  const access = useChatAccess(chat, conversation, content.search.messages);
  const { relationship, canCompose, isManager } = access;
  // Must come before the message actions and the mentions, which both write into its composer.
  // Reading needs focus, and in a group also the right to read.
  const writing = useChatWriting({
    kind,
    targetId,
    scope,
    userId,
    canRead: isFocused && (groupId === '' || access.group.canRead),
    canCompose,
    canAttach: access.canAttach,
    canCall: access.canCall,
    isManager,
    messages: conversation.conversationMessages,
    sender: withNativeImSearchResume(conversation, content.search.resumeLatest),
    onPrivateMessageSent: access.consumeSentMessage,
  });
  const translation = useChatTranslation(chat, userId, content.search.messages, access.group);
  const { sheet, reactions, groupPin } = useChatMessageActions({
    chat,
    conversation,
    canCompose,
    isManager,
    writing,
    translation,
    resumeLatest: content.search.resumeLatest,
  });

  const { packets, setPackets, openRedPacket, forgetTap } = useChatPackets();

  const mentionUser = useChatMention({
    chat,
    canCompose,
    writing,
    resumeLatest: content.search.resumeLatest,
  });

  // An effect event, so the cleanup that calls it reaches the latest sheet, tray and pickers
  // without the effect depending on them.
  const leave = useEffectEvent(() => {
    // The field stays mounted with its chat, and would hold the keyboard up over the next page.
    Keyboard.dismiss();
    writing.setTrayOpen(false);
    sheet.close();
    translation.close();
    writing.favorites.setOpen(false);
    writing.stickers.close();
    // A packet tapped before the packets were ready would otherwise open after the user has left.
    forgetTap();
  });
  // Only the cleanup does anything: it runs when focus is lost, and when the chat unmounts while
  // focused. With focus as the single dependency, other renders close nothing.
  useLayoutEffect(() => (isFocused ? () => leave() : undefined), [isFocused]);

  const actions = useChatActionRouter({
    scope,
    isFocused,
    actions: {
      longPress: sheet.show,
      // The right to write is checked at the tap, so a reaction from somebody who can't write ends
      // here without a request.
      react: (message, id) => void (canCompose && reactions.toggle(message, id)),
      openLink,
      openRedPacket,
      mentionUser,
      // The props are read for the tapped message at the moment of the tap, not for each row
      // beforehand.
      retryTranslation: (messageId) => translation.inlineProps(messageId).onRetry(),
      openTranslationSettings: (messageId) => translation.inlineProps(messageId).onSettings(),
    },
  });
  const { supported, loading, state } = access.privateGovernance;
  // Either one is enough, and the unknown counts as no. For an incoming private message from a
  // stranger, links are therefore unsafe from the start, while attachments count as safe until the
  // relationship is known and a supported governance has finished loading.
  const isLetIn = relationship?.friend === true || state?.allowedByMe === true;
  /** Strangers can't lead the user anywhere with a tap. */
  const isLinkSafe = ({ outgoing }: NativeImMessage) => kind === 'group' || outgoing || isLetIn;
  // They hide when that is known, and don't flicker until then.
  const isAttachmentSafe = (message: NativeImMessage) =>
    !relationship || (supported && loading) || isLinkSafe(message);

  return {
    scope,
    conversation,
    content,
    relationship,
    privateGovernance: access.privateGovernance,
    group: access.group,
    governance,
    groupPin,
    restriction: access.restriction,
    rights: access.rights,
    canCompose,
    isManager,
    writing,
    packets,
    setPackets,
    packetAccess: access.packetAccess,
    sheet,
    reactions,
    translation,
    actions,
    isLinkSafe,
    isAttachmentSafe,
  };
}

/** Whose chat it is, also while their session is being renewed. */
function useChatUser(current: string | undefined): string | undefined {
  // Remembers the last user that was known: with 'u1' first and undefined afterwards, the result
  // stays 'u1'.
  const [known, setKnown] = useState(current);
  // Sets state during rendering, which React allows for a component's own state. The comparison
  // ends it after one extra pass; without it the render would loop.
  if (current && current !== known) setKnown(current);
  return current ?? known;
}

/**
 * Links that don't normalize to an address are dropped silently.
 */
function openLink(link: string): void {
  const url = normalizeBrowserUrl(link);
  if (url) router.push(inBrowser(url));
}
