import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImState } from '@/im/session/nativeImState';

/** So far back a chat opens where the user left it. Most pages are on this phone already. */
const MAX_PAGES = 50;

/** Loads a chat page by page until it holds the message, so that nothing is missing between that and its end. */
export async function loadBackTo(
  { kind, targetId }: { readonly kind: ImConversationKind; readonly targetId: string },
  messageId: string,
  readState: () => NativeImState,
): Promise<void> {
  const key = conversationKey(kind, targetId);
  for (let page = 0; page < MAX_PAGES; page += 1) {
    const { messages, historyHasMore, loadConversation } = readState();
    const held = messages.get(key) ?? [];
    const isFound = held.some(({ id }) => id === messageId);
    if (isFound || historyHasMore.get(key) === false) return;
    await loadConversation(kind, targetId, { earlier: true });
    if (readState().messages.get(key) === messages.get(key)) return;
  }
}
