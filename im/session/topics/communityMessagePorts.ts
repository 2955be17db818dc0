import type {
  CommunityMessage,
  CommunityPendingMessage,
} from '@/im/model/topics/communityMessages';
import type { CommunityMessagesPage, CommunityPosition } from '@/im/model/topics/communityPage';
import type { ImTransportSend } from '@/im/requests/transportRequests';
import type { CommunityMessageHistorySnapshot } from './communityMessageHistory';

/** One conversation, as the service names it: a topic or channel, or the talk under a thread. */
export interface CommunityConversation {
  readonly conversationType: 'CHANNEL' | 'THREAD';
  readonly targetId: string;
}

export interface CommunityHistoryRequest
  extends CommunityConversation,
    Pick<CommunityPosition, 'beforeCursor' | 'afterCursor'> {
  readonly limit: number;
}

export type CommunityRemoval = 'delete' | 'revoke';

/** All that a conversation's messages need from outside. */
export interface CommunityMessagePorts {
  /** The user is the one for whom this began, and may still see what they saw then. */
  readonly current: () => boolean;
  /** The user is the one for whom this began. */
  readonly isSameUser: () => boolean;
  readonly history: (
    request: CommunityHistoryRequest,
    signal: AbortSignal,
  ) => Promise<CommunityMessagesPage>;
  readonly send: (
    message: ImTransportSend & CommunityConversation,
    signal: AbortSignal,
  ) => Promise<CommunityMessage>;
  readonly read: (
    mark: CommunityConversation & { readonly readSequence: string },
    signal: AbortSignal,
  ) => Promise<void>;
  readonly mutate: (
    kind: CommunityRemoval,
    message: CommunityConversation & { readonly messageId: string },
    signal: AbortSignal,
  ) => Promise<void>;
  /** The message that may not have arrived yet. */
  readonly load: () => Promise<CommunityPendingMessage | null>;
  /** Keeps a message before it goes out; gives an older one that says the same. */
  readonly reserve: (message: CommunityPendingMessage) => Promise<CommunityPendingMessage>;
  readonly clear: (id: string) => Promise<void>;
  /** Removes whatever is kept, even if it can't be read. */
  readonly discard: () => Promise<void>;
  /** Keeps the list for the next visit; null drops it. */
  readonly remember: (snapshot: CommunityMessageHistorySnapshot | null) => void;
  readonly report: (error: unknown) => void;
}
