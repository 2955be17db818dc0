import type { ImConversationKind } from './conversationKey';
import type { NativeImMessage } from './nativeImMessage';
import type { ImTopicProjection, ImTransportConversation } from './transportMessage';

/** How far the user has seen a conversation. */
export interface NativeImVisibleRead {
  readonly readAt: number;
  readonly readSeq?: number;
  readonly messageId?: string;
}

/**
 * The conversation that screens, stores and caches work with. Every change makes a new record. A group
 * that carries its topics has all four fields of `ImTopicProjection`, though each may be undefined.
 */
export interface NativeImConversation extends ImTopicProjection {
  readonly key: string;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly unreadCount: number;
  readonly mentionCount: number;
  readonly pinned: boolean;
  readonly latest?: NativeImMessage;
  readonly raw?: ImTransportConversation;
  /** When the user removed it from the list; it returns with later activity. */
  readonly hiddenAt?: number;
  /** Whether the older chat service's history has messages of it, too. */
  readonly hasLegacyHistory?: boolean;
  readonly unreadMentions?: readonly NativeImMessage[];
  /** Mentions up to this time are read. */
  readonly mentionReadAt?: number;
  /** The user whose marks `mentionReadAt` and `visibleRead` are. */
  readonly mentionReadUserId?: string;
  readonly visibleRead?: NativeImVisibleRead;
  /** The latest incoming messages that are counted already. */
  readonly receivedMessageIds?: readonly string[];
}
