/*
 * Joins the reactions, the group pin and the action sheet of a chat's messages. All of them work
 * on the conversation's own messages, not on those a search lists. Their errors go into the status
 * that writing shows, so there is one place for them. The sheet comes last, because it is given
 * the reactions and the pin, and it starts replies in the composer.
 */
import { router } from 'expo-router';
import { useEffect } from 'react';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useImMessageActionSheet } from '../../chat-kit/useImMessageActionSheet';
import type { MessageTranslation } from '../../chat-kit/useMessageTranslation';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import { useNativeImMessageReactions } from '../../chat-kit/useNativeImMessageReactions';
import type { NativeImChatProps } from '../chatSurfaces';
import { useNativeImGroupPin } from '../group/useNativeImGroupPin';
import type { ChatWriting } from './useChatWriting';

interface ChatMessageActionsOptions {
  readonly chat: NativeImChatProps;
  readonly conversation: NativeImConversationView;
  readonly canCompose: boolean;
  readonly isManager: boolean;
  readonly writing: ChatWriting;
  readonly translation: MessageTranslation;
  /** Goes back from older messages to the latest. */
  readonly resumeLatest: () => void;
}

/** The reactions to the chat's messages, and what else can be done with one. */
export function useChatMessageActions(options: ChatMessageActionsOptions) {
  const { chat, conversation, canCompose, isManager, writing, translation, resumeLatest } = options;
  const { kind, targetId } = chat;
  // These are the conversation's current messages; the recall check and the reactions below both
  // depend on that.
  const { conversationMessages: messages, recallMessage, deleteMessage, payload } = conversation;
  const { onStatus: onError } = writing;
  const userId = payload?.userId;
  const reactions = useNativeImMessageReactions({ userId, kind, targetId, messages, onError });
  const groupPin = useNativeImGroupPin(kind === 'group' ? targetId : '', messages);
  // Looks the message up by its id, because the object held by a reply or an open sheet may date
  // from before the recall. A message that isn't in the list counts as not recalled.
  const isRecalled = ({ id }: NativeImMessage) =>
    messages.some((message) => message.id === id && message.recalled);
  const { reply, cancelReply } = writing.composer;
  // When the message being answered is recalled, the effect below takes the reply away, so the
  // user doesn't answer something that is gone.
  const isReplyGone = reply !== undefined && isRecalled(reply);
  useEffect(() => {
    if (isReplyGone) cancelReply();
  }, [isReplyGone, cancelReply]);
  // Reacting, retrying and replying are handed over only when the user may write. Otherwise false
  // is spread, which adds no keys, and the sheet gets no such handlers at all.
  const sheet = useImMessageActionSheet({
    kind,
    targetId,
    userId,
    isManager,
    isRecalled,
    recallMessage,
    deleteMessage,
    onError,
    getReactions: reactions.getForMessage,
    isReactionPending: reactions.isPending,
    groupPin,
    onSaveFavorite: (message) => void writing.favorites.save(message),
    onTranslate: translation.open,
    hasTranslation: translation.hasTranslation,
    onForwardContact: (uid) => router.push({ pathname: '/im/social/recommend', params: { uid } }),
    ...(canCompose && {
      onReact: reactions.toggle,
      onRetry: writing.retry,
      onReply: (message) => {
        // The list returns to the latest messages and voice mode ends before the reply is set,
        // since a reply is written in the text field.
        resumeLatest();
        writing.changeVoiceMode(false);
        writing.composer.replyTo(message);
      },
    }),
  });
  return { reactions, sheet, groupPin };
}
