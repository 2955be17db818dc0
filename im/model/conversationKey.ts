import { ImConversationType } from './imEnums';

export type ImConversationKind = 'private' | 'group';

/** Only these two kinds are shown as chats. */
export function conversationKind(
  type: ImConversationType | undefined,
): ImConversationKind | undefined {
  if (type === ImConversationType.GROUP) return 'group';
  return type === ImConversationType.PRIVATE ? 'private' : undefined;
}

export function conversationType(kind: ImConversationKind): ImConversationType {
  return kind === 'group' ? ImConversationType.GROUP : ImConversationType.PRIVATE;
}

/** Names a conversation in stores, caches and message maps. */
export function conversationKey(kind: ImConversationKind, targetId: string): string {
  return `${kind}:${targetId}`;
}
