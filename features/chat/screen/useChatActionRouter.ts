import { useInsertionEffect, useMemo, useState } from 'react';
import type { NativeImChatMessageActions } from '../../chat-kit/chatMessageActions';

interface Present {
  readonly scope: string;
  readonly isFocused: boolean;
  readonly actions: NativeImChatMessageActions;
}

/**
 * The same record for as long as the chat is the same, so that no row is drawn anew. Rows of a chat that is
 * no longer in front can't act.
 */
export function useChatActionRouter(present: Present): NativeImChatMessageActions {
  const { scope, isFocused, actions } = present;
  const [holder] = useState<{ latest: Present | null }>(() => ({ latest: null }));
  useInsertionEffect(() => {
    holder.latest = { scope, isFocused, actions };
    return () => {
      holder.latest = null;
    };
  }, [holder, scope, isFocused, actions]);

  return useMemo(() => {
    const find = () => {
      const { latest } = holder;
      return latest?.scope === scope && latest.isFocused ? latest.actions : undefined;
    };
    return {
      longPress: (message) => find()?.longPress(message),
      react: (message, id) => find()?.react(message, id),
      openLink: (url) => find()?.openLink(url),
      openRedPacket: (packetId) => find()?.openRedPacket?.(packetId),
      mentionUser: (userId, name) => find()?.mentionUser(userId, name),
      retryTranslation: (messageId) => find()?.retryTranslation(messageId),
      openTranslationSettings: (messageId) => find()?.openTranslationSettings(messageId),
    };
  }, [holder, scope]);
}
