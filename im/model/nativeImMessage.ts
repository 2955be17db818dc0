import type { ImAttachment, ImAttachmentKind } from './attachmentPolicy';
import type { NativeImCallSummary } from './cards/callSummary';
import type { ContactCard } from './cards/contactCard';
import type { LiveRoomCard } from './cards/liveRoomCard';
import type { MarudoPurchaseAnnouncement } from './cards/purchaseAnnouncement';
import type { RedPacketCard } from './cards/redPacketCard';
import type { ImConversationKind } from './conversationKey';
import type { NativeImMention } from './mentions';
import type { ImMessageSenderDisplay } from './senderDisplay';
import type { NativeImSystemEvent } from './systemEvents';
import type { ImPendingTransport, ImTransportMessage, LegacyMediaState } from './transportMessage';

/** What a message shows. */
export interface NativeImMessageContent {
  readonly text: string;
  /** Drawn as a notice instead of a bubble. */
  readonly system?: boolean;
  readonly callSummary?: NativeImCallSummary;
  readonly reply?: NativeImReply;
  readonly mediaUri?: string;
  readonly mediaKind?: ImAttachmentKind;
  readonly fileName?: string;
  /** In seconds. */
  readonly duration?: number;
  readonly redPacket?: RedPacketCard;
  readonly marudoPurchase?: MarudoPurchaseAnnouncement;
  readonly systemEvent?: NativeImSystemEvent;
  /** Of the group's governance, when a notice tells of one. */
  readonly governanceOperationId?: string;
  readonly contactCard?: ContactCard;
  readonly liveRoomCard?: LiveRoomCard;
}

export interface NativeImReply {
  readonly senderUserId: string;
  readonly text: string;
}

export type NativeImDelivery = 'sending' | 'failed' | 'sent';

/** The message that screens, stores and caches work with. Every change makes a new record. */
export interface NativeImMessage extends NativeImMessageContent {
  /** Unique within a list of messages. */
  readonly id: string;
  /** The server's id. */
  readonly messageUId?: string;
  readonly clientMessageId?: string;
  readonly pendingTransport?: ImPendingTransport;
  /** This device's number for the message. */
  readonly sdkMessageId?: number;
  readonly conversationKind: ImConversationKind;
  readonly targetId: string;
  readonly senderUserId: string;
  readonly senderDisplay?: ImMessageSenderDisplay;
  readonly sentTime: number;
  readonly outgoing: boolean;
  readonly delivery: NativeImDelivery;
  /** "cache" when rebuilt from a stored snapshot; unset until the transport reports the message. */
  readonly rawSource?: 'sdk' | 'cache';
  /** Set on messages of the older chat service's history. */
  readonly historySource?: 'rongcloud';
  readonly mentioned?: NativeImMention;
  /** The medium's id at the media service. */
  readonly mediaFileId?: string;
  readonly mediaThumbnailUri?: string;
  readonly mediaLocalUri?: string;
  readonly legacyMedia?: LegacyMediaState;
  /** Where the page of the older history begins that brought the medium: reading it again may heal it. */
  readonly legacyMediaPageCursor?: string;
  readonly recalled?: 'visible' | 'hidden';
  readonly pendingAttachment?: ImAttachment;
  readonly raw: ImTransportMessage;
}
