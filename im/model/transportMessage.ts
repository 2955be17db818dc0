import type {
  ImConversationType,
  ImMentionedType,
  ImMessageDirection,
  ImMessageType,
  ImSentStatus,
} from './imEnums';
import type { ImMessageSenderDisplay } from './senderDisplay';

/** A message's content as it goes over the wire: plain JSON data. */
export type ImMessageContent = Readonly<Record<string, unknown>>;

export interface ImMentionedInfo {
  readonly type: ImMentionedType;
  readonly userIdList?: readonly string[];
  readonly mentionedContent?: string;
}

/** What is needed to send an unsent message again. */
export interface ImPendingTransport {
  readonly clientMessageId: string;
  readonly objectName: string;
  readonly content: ImMessageContent;
}

export type LegacyMediaReason =
  | 'missing'
  | 'invalid-content'
  | 'invalid-data'
  | 'unsafe-local'
  | 'format'
  | 'io'
  | 'cache-budget-rebuild-required'
  | 'cache-rebuilt';

/** What the phone still has of a medium from the older chat service. */
export interface LegacyMediaState {
  readonly status: 'available' | 'thumbnail-only' | 'unavailable';
  readonly reason?: LegacyMediaReason;
}

/** The checked fields of a message's content. */
export interface ImContentFields {
  readonly content?: string;
  readonly data?: string;
  /** JSON text: cards, media metadata, live events. */
  readonly extra?: string;
  readonly name?: string;
  /** The medium's id at the media service. */
  readonly file?: string;
  readonly mediaId?: string;
  /** An https address. */
  readonly remote?: string;
  /** In seconds. */
  readonly duration?: number;
  readonly size?: number;
  readonly mentionedInfo?: ImMentionedInfo;
  readonly referenceMessage?: ImReferencedMessage;
}

/** The message that a reply quotes. */
export interface ImReferencedMessage extends ImContentFields {
  readonly text?: string;
  readonly senderUserId?: string;
  readonly messageUId?: string;
  readonly messageType: ImMessageType;
}

/** A message as the transport, the archive and the older history hand it over. */
export interface ImTransportMessage extends ImContentFields {
  readonly messageType?: ImMessageType;
  readonly conversationType?: ImConversationType;
  /** The other person, or the group. */
  readonly targetId?: string;
  readonly senderUserId?: string;
  readonly senderDisplay?: ImMessageSenderDisplay;
  /** The server's id. */
  readonly messageUId?: string;
  /** This device's number for the message; only positive ones count. */
  readonly messageId?: number;
  /** Its place in the conversation; 0 until the server gives one. */
  readonly messageSeq?: number;
  readonly clientMessageId?: string;
  readonly sentTime?: number;
  readonly sentStatus?: ImSentStatus;
  readonly direction?: ImMessageDirection;
  readonly pendingTransport?: ImPendingTransport;
  /** The wire name of the content's type; so is `messageIdentifier`. */
  readonly objectName?: string;
  readonly messageIdentifier?: string;
  /** The whole content, as JSON text and as data. */
  readonly rawData?: string;
  readonly fields?: ImMessageContent;
  readonly text?: string;
  /** A file on this device. */
  readonly local?: string;
  readonly thumbnail?: string;
  /** Set on media of the older history: then only the copy on this device counts. */
  readonly legacyMedia?: LegacyMediaState;
  /** The text of a notice. */
  readonly message?: string;
  /** On a recall: whether the recalled message disappears without a trace. */
  readonly deleted?: boolean;
  readonly recallTime?: number;
  readonly originalMessage?: ImTransportMessage;
}

/** The latest message among a group's topics. */
export interface ImTopicActivity {
  readonly id: string;
  readonly title: string;
  readonly sentTime: number;
  readonly messageId: string;
  readonly recalled?: true;
  readonly preview?: string;
}

/** Groups only. */
export interface ImTopicProjection {
  readonly topicsCount?: number;
  readonly topicsUnreadCount?: number;
  /** Whether there may be more unread topics than counted. */
  readonly topicsUnreadUnknown?: boolean;
  readonly latestTopic?: ImTopicActivity;
}

export interface ImTransportConversation extends ImTopicProjection {
  readonly conversationType?: ImConversationType;
  readonly targetId?: string;
  readonly unreadCount?: number;
  readonly readSeq?: number;
  readonly mentionedCount?: number;
  /** Pinned to the top of the list. */
  readonly top?: boolean;
  /** 1 when muted. */
  readonly notificationLevel?: 0 | 1;
  readonly lastMessage?: ImTransportMessage;
}
