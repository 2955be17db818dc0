/*
 * Connects a MessageReactions object for one user and chat to React. It is opened once there is a
 * user, and follows the messages only while the scene is in front. Reading and toggling go through
 * the same object, so a pending change shows up in the state that is read here.
 */
import '@/ui/i18n/messages/messageActions';
import { useEffect, useSyncExternalStore } from 'react';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useScopedObject } from '@/im/session/useScopedObject';
import { MessageReactions, pendingKey } from './actions/MessageReactions';
import { type ImMessageReaction, NO_REACTIONS } from './actions/reactionSummaries';

export type { ImMessageReaction };
export type NativeImMessageReactions = ReturnType<typeof useNativeImMessageReactions>;

interface MessageReactionsOptions {
  readonly userId: string | undefined;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly messages: readonly NativeImMessage[];
  readonly onError: (text: string) => void;
}

/** The reactions to an open chat's messages; they are followed while it is in front. */
export function useNativeImMessageReactions(options: MessageReactionsOptions) {
  const { userId, kind, targetId, messages, onError } = options;
  // A missing user leaves the first part empty, as in ":group:7", so the object changes when
  // somebody signs in.
  const scope = [userId, kind, targetId].join(':');
  const reactions = useScopedObject(scope, () => new MessageReactions(kind, targetId));
  const { byMessage, pending } = useSyncExternalStore(reactions.subscribe, reactions.getState);
  useEffect(() => (userId ? reactions.open() : undefined), [reactions, userId]);
  const isFollowed = useNativeImSceneFocus() && Boolean(userId);
  useEffect(() => {
    if (isFollowed) reactions.follow(messages);
  }, [reactions, isFollowed, messages]);
  // A separate effect without the messages among its dependencies: rest runs when the chat loses
  // focus, changes or closes, but not each time a message arrives.
  useEffect(() => (isFollowed ? reactions.rest : undefined), [reactions, isFollowed]);

  return {
    byMessage,
    getForMessage: (messageUId: string): readonly ImMessageReaction[] =>
      byMessage.get(messageUId) ?? NO_REACTIONS,
    isPending: (messageUId: string, id: string) => pending.has(pendingKey(messageUId, id)),
    toggle: async (message: NativeImMessage, id: string) => {
      // Without a user a toggle does nothing and reports no error.
      if (userId) await reactions.toggle(message, id, onError);
    },
  };
}
