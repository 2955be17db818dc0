import { useEffect, useEffectEvent } from 'react';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import { nativeImChatSurfaceContentReady } from './contentReady';
import type { ChatContent } from './useChatContent';

/** Reports once that the chat can be seen: with its messages in place, or with the reason why there are none. */
export function useSurfaceReady(
  conversation: NativeImConversationView,
  { rows, search, viewport }: ChatContent,
  onSurfaceReady: () => void,
): void {
  const isReady = nativeImChatSurfaceContentReady({
    hasMessages: rows.length > 0,
    positionReady: !viewport.awaitingMemory && !viewport.positioning,
    historyLoaded: conversation.historyLoaded,
    failed: conversation.connection === 'error' || search.error !== null,
    searching: search.active,
  });
  const report = useEffectEvent(onSurfaceReady);
  useEffect(() => {
    if (isReady) report();
  }, [isReady]);
}
