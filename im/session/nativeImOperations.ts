import type { ImAttachment } from '../model/attachmentPolicy';
import type { ContactCard } from '../model/cards/contactCard';
import type { LiveRoomCard } from '../model/cards/liveRoomCard';
import type { ImConversationKind } from '../model/conversationKey';
import type { NativeImVisibleRead } from '../model/nativeImConversation';
import type { NativeImMessage } from '../model/nativeImMessage';
import type { ImGroupRecord } from '../requests/groups/groups';
import type { ImIdentityScope } from '../requests/identity';
import type { NativeImSessionCapture } from './sessionCapture';

export interface NativeImRefreshOptions {
  readonly background?: boolean;
  readonly conversationsOnly?: boolean;
}

export interface NativeImHydrationOptions {
  readonly force?: boolean;
  /** Only together with `force`: what is held counts for nothing. */
  readonly bypassCooldown?: boolean;
  /** What the messages say of their senders is enough. */
  readonly senderDisplayOnly?: boolean;
}

export interface NativeImLoadOptions {
  /** The page before what is loaded, instead of the latest messages. */
  readonly earlier?: boolean;
  /** Reads the latest messages again, and more of them, though they count as fresh. */
  readonly recoverHead?: boolean;
  /** Whether the chat may be marked read now. */
  readonly markRead?: () => boolean;
  /** Whether the caller still wants the result. */
  readonly isCurrent?: () => boolean;
  /** Ahead of need: marks nothing read and shows no failure. */
  readonly prefetch?: boolean;
  readonly background?: boolean;
  /** Of groups: what is stored around one message. */
  readonly localGroupAnchor?: { readonly messageId: string; readonly isCurrent: () => boolean };
  /** Of groups: the latest stored messages, without a request. */
  readonly localOnly?: boolean;
}

/** A mention where it stands in the text. */
export interface NativeImMentionRange {
  readonly userId?: string;
  readonly all?: boolean;
  readonly token: string;
  readonly start: number;
  readonly end: number;
}

export interface NativeImProfileChange {
  readonly nickname?: string;
  readonly socialHandle?: string;
  readonly avatar?: { readonly uri: string; readonly mimeType: string };
}

type OnConversation<Rest extends readonly unknown[], Result> = (
  kind: ImConversationKind,
  targetId: string,
  ...rest: Rest
) => Promise<Result>;

/** What screens can do with the messaging account. Each stays the same function; the store carries them. */
export interface NativeImOperations {
  readonly refresh: (options?: NativeImRefreshOptions) => Promise<void>;
  readonly refreshGroupInvites: (options?: { readonly force?: boolean }) => Promise<void>;
  readonly recordJoinedGroup: (group?: ImGroupRecord) => Promise<void>;
  /** Never fails. */
  readonly hydrateProfiles: (
    userIds: readonly string[],
    capture?: NativeImSessionCapture | null,
    options?: NativeImHydrationOptions,
  ) => Promise<void>;
  readonly loadConversation: OnConversation<[options?: NativeImLoadOptions], void>;
  /** Whether the mark was made, or waits to be sent. Groups need `visibleRead`. */
  readonly markConversationRead: OnConversation<
    [readAt: number, canRead: () => boolean, visibleRead?: NativeImVisibleRead],
    boolean
  >;
  readonly retryLegacyMedia: OnConversation<[messageId: string], void>;
  /** Whether the message was sent; refusals are errors. */
  readonly sendText: OnConversation<
    [
      text: string,
      replyTo?: NativeImMessage,
      card?: ContactCard | LiveRoomCard,
      mentionedUserIds?: readonly string[],
      mentionsAll?: boolean,
      mentionRanges?: readonly NativeImMentionRange[],
    ],
    boolean
  >;
  readonly sendAttachment: OnConversation<[attachment: ImAttachment], boolean>;
  readonly setPinned: OnConversation<[pinned: boolean], void>;
  readonly retryMessage: OnConversation<[messageId: string], boolean>;
  readonly recallMessage: OnConversation<[messageId: string], void>;
  readonly deleteMessage: OnConversation<[messageId: string], void>;
  readonly clearConversationHistory: OnConversation<
    [options?: { readonly removeConversation?: boolean }],
    void
  >;
  readonly removeConversation: OnConversation<[], void>;
  /** Once the service has undone a removal; the next refresh brings the conversation's messages back. */
  readonly showRemovedConversation: (kind: ImConversationKind, targetId: string) => void;
  /** Whether something changed. */
  readonly updateProfile: (change: NativeImProfileChange) => Promise<boolean>;
  readonly refreshUnreadSummary: () => Promise<void>;
  readonly markBusinessNotificationRead: (messageId: string) => Promise<boolean>;
  readonly markAllBusinessNotificationsRead: () => Promise<boolean>;
  /** Asks the user to prove the wallet. */
  readonly requestWalletIdentityAccess: () => void;
  readonly retryWalletIdentity: () => void;
  /** Takes over an identity that was restored by e-mail, or newly obtained. */
  readonly refreshRecoveredSocialIdentity: (
    scope: ImIdentityScope,
    socialUid: string,
  ) => Promise<void>;
  /**
   * The user's social uid, after a proof where one is needed; fails with "NATIVE_IM_AUTH_CANCELLED" when the
   * user cancels that. Null until messaging runs.
   */
  readonly ensureSocialIdentity: (() => Promise<string>) | null;
}
