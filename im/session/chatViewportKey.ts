import type { ImConversationKind } from '../model/conversationKey';
import { nativeImChatViewportMemoryKey } from '../storage/viewportMemory';

interface Chat {
  readonly kind: ImConversationKind;
  readonly targetId: string;
}

/** Groups remember a position for each topic; this is the one of the group's own conversation. */
const GENERAL_TOPIC = 'general';

/** Under which the place is remembered where the user reads a chat. */
export function chatViewportKey({ kind, targetId }: Chat, userId: string): string {
  const topicId = kind === 'group' ? GENERAL_TOPIC : undefined;
  return nativeImChatViewportMemoryKey({ userId, kind, targetId, topicId });
}
