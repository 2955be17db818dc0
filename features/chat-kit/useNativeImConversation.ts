/*
 * Gathers from the messaging store what concerns one chat, and adds the shared fields and
 * operations to it. The chat's key finds its messages, history state and loading mark, while the
 * bare target id finds its group, profile or private conversation. Each part has its own selector.
 */
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImFields, useNativeImSelector } from '@/im/session/useNativeIm';

/**
 * One shared array keeps the reference equal between renders, so effects that depend on the
 * messages don't run again for an empty chat.
 */
const NO_MESSAGES: readonly NativeImMessage[] = [];

export type NativeImConversationView = ReturnType<typeof useNativeImConversation>;

/** One chat, with what can be done in it. It redraws its reader for no other chat's messages. */
export function useNativeImConversation(kind: ImConversationKind, targetId: string) {
  const key = conversationKey(kind, targetId);
  const isGroup = kind === 'group';
  const fields = useNativeImFields(
    'payload',
    'session',
    'connection',
    'error',
    'refresh',
    'hydrateProfiles',
    'loadConversation',
    'markConversationRead',
    'sendText',
    'sendAttachment',
    'recallMessage',
    'deleteMessage',
    'retryMessage',
  );
  // Undefined means that no history was read yet: hasEarlierMessages is then true and
  // historyLoaded false. A stored false gives the reverse.
  const hasMore = useNativeImSelector((state) => state.historyHasMore.get(key));
  // The selectors below are hooks and must run in every render, so the test for a group stands
  // inside them, not around them.
  return {
    ...fields,
    key,
    conversationMessages: useNativeImSelector((state) => state.messages.get(key)) ?? NO_MESSAGES,
    group: useNativeImSelector((state) =>
      isGroup ? state.groups.find(({ id }) => id === targetId) : undefined,
    ),
    profile: useNativeImSelector((state) => (isGroup ? undefined : state.profiles.get(targetId))),
    privateConversation: useNativeImSelector((state) =>
      isGroup
        ? undefined
        : state.privateConversations.find(({ otherUserId }) => otherUserId === targetId),
    ),
    conversation: useNativeImSelector((state) =>
      state.conversations.find((conversation) => conversation.key === key),
    ),
    loading: useNativeImSelector((state) => state.loadingConversationKeys.has(key)),
    hasEarlierMessages: hasMore ?? true,
    historyLoaded: hasMore !== undefined,
  };
}
