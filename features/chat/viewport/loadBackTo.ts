import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImState } from '@/im/session/nativeImState';
import { delay } from '@/platform/clock/delay';

/** So far back a chat opens where the user left it. Most pages are on this phone already. */
const MAX_PAGES = 25;
/** As the app starts, nothing can be read for a moment. */
const RETRY_MS = 100;
const MAX_RETRIES = 30;

/** Loads a chat page by page until it holds the message, so that nothing is missing between that and its end. */
export async function loadBackTo(
  { kind, targetId }: { readonly kind: ImConversationKind; readonly targetId: string },
  messageId: string,
  readState: () => NativeImState,
): Promise<void> {
  const key = conversationKey(kind, targetId);
  let retries = 0;
  let hasLatest = false;
  for (let page = 0; page < MAX_PAGES; ) {
    const { messages, connection, historyHasMore, loadConversation } = readState();
    const held = messages.get(key);
    // The first row also shows its day, so it would be another height later.
    if ((held?.findIndex(({ id }) => id === messageId) ?? -1) > 0) return;
    const isConnected = connection === 'connected';
    if (isConnected && historyHasMore.get(key) === false) return;
    await loadConversation(kind, targetId, { earlier: true });
    if (readState().messages.get(key) !== held) page += 1;
    else if (isConnected ? hasLatest : retries === MAX_RETRIES) return;
    // The first load may only have found that the latest messages are those of this phone.
    else if (isConnected) hasLatest = true;
    else {
      retries += 1;
      await delay(RETRY_MS);
    }
  }
}
