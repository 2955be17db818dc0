import type { ImMessageContent } from './transportMessage';

/** "SYSTEM" is what the service itself tells: notices, no chat. */
export type ImTransportConversationType = 'PERSON' | 'GROUP' | 'CHATROOM' | 'SYSTEM';

/** One message as the service sends it. Its fields are checked when it is mapped. */
export interface ImTransportEnvelope {
  readonly messageId: string;
  readonly senderId: string;
  readonly targetId: string;
  /** The wire name of the content's type. */
  readonly objectName: string;
  readonly conversationType: ImTransportConversationType;
  /** 0 until the service gives the message its place. */
  readonly messageSeq: number;
  readonly clientMessageId?: string;
  /** Milliseconds since the epoch, or an ISO 8601 text. */
  readonly sentAt: number | string;
  readonly content: ImMessageContent;
  readonly senderDisplay?: unknown;
  /** "sending", "failed", or anything else for sent. */
  readonly deliveryStatus?: string;
  readonly recalled?: boolean;
  readonly deleted?: boolean;
}

/** The newest message of a group's topic. */
export interface ImTransportTopicMessage {
  readonly conversationType: 'CHANNEL';
  readonly targetId: string;
  readonly messageId: string;
  readonly senderId: string;
  readonly objectName: string;
  /** Decimal text: topics count further than a number can. */
  readonly sequence: string;
  readonly clientMessageId?: string;
  readonly recalled?: boolean;
  readonly content: ImMessageContent;
  readonly sentAt: number | string;
}

/** One entry of the conversation list. */
export interface ImTransportConversationEnvelope {
  readonly targetId: string;
  readonly conversationType: ImTransportConversationType;
  readonly unreadCount: number;
  readonly readSeq: number;
  readonly mentionCount?: number;
  readonly pinned: boolean;
  readonly muted: boolean;
  readonly latest?: ImTransportEnvelope;
  readonly topicsCount?: number;
  readonly topicsUnreadCount?: number;
  readonly topicsUnreadUnknown?: boolean;
  readonly latestTopic?: {
    readonly id: string;
    readonly title: string;
    readonly latest: ImTransportTopicMessage;
  };
}
