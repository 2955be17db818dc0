import type { NativeImMessageMap } from '../model/messageBudget';
import type { NativeImConversation } from '../model/nativeImConversation';
import type { ImNotificationKind } from '../model/notificationRoutes';
import type { ImRecord } from '../requests/answers';
import type { NativeImSessionPayload } from '../requests/bootstrap';
import type { ImGroupRecord } from '../requests/groups/groups';
import type { NativeImProfile } from '../requests/nativeImProfile';
import type { NativeImActivationStatus } from './activation';
import type { NativeImOperations } from './nativeImOperations';
import type { NativeImSessionRefs } from './sessionCapture';

export type NativeImConnection = 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'error';

/** Of the messaging identity that belongs to the selected wallet. */
export type NativeImWalletIdentityStatus = 'resolving' | 'ready' | 'ownership-required' | 'error';

/** How much waits for the user, by where it is shown. */
export interface NativeImUnreadSummary {
  readonly chat: number;
  /** There may be more than `chat`, as topics don't tell their counts. */
  readonly chatUnknown: boolean;
  /** The connections, invites, requests and social activity below. */
  readonly contacts: number;
  readonly live: number;
  readonly announcements: number;
  readonly total: number;
  readonly totalUnknown: boolean;
  readonly friendRequests: number;
  readonly connections: number;
  readonly groupInvites: number;
  readonly groupJoinRequests: number;
  readonly followers: number;
  readonly social: number;
}

/** A notice that the service sends over the realtime connection. */
export interface NativeImBusinessNotification {
  readonly messageId: string;
  readonly kind: ImNotificationKind;
  readonly title: string;
  readonly body: string;
  /** In the form of a push's data, so that a tap leads to the same place. */
  readonly data: ImRecord;
}

export interface NativeImBusinessNotificationInboxItem extends NativeImBusinessNotification {
  readonly kind: 'social-mention' | 'social-following';
  readonly receivedAt: number;
  readonly readAt?: number;
}

/** What is known of the messaging user of the selected wallet account. A field that changes is replaced. */
export interface NativeImValues {
  readonly payload: NativeImSessionPayload | null;
  readonly session: NativeImSessionRefs;
  readonly connection: NativeImConnection;
  /** As it came; screens show it through `messagingErrorText`. */
  readonly error: string | null;
  /** What keeps the user out until they are activated, once the service has told. */
  readonly socialActivation: NativeImActivationStatus | null;
  /** What this phone has stored of the account has been read, or there is no account. */
  readonly cacheHydrated: boolean;
  /** The list that people see, in its order. */
  readonly conversations: readonly NativeImConversation[];
  readonly messages: NativeImMessageMap;
  readonly loadingConversationKeys: ReadonlySet<string>;
  /** By conversation key; without an entry until a load has told. */
  readonly historyHasMore: ReadonlyMap<string, boolean>;
  readonly groups: readonly ImGroupRecord[];
  readonly privateConversations: readonly ImRecord[];
  readonly friendApplications: readonly ImRecord[];
  readonly groupInvites: readonly ImRecord[];
  readonly liveRooms: readonly ImRecord[];
  /** By user id. */
  readonly profiles: ReadonlyMap<string, NativeImProfile>;
  readonly unreadSummary: NativeImUnreadSummary;
  /** The latest notice; `revision` counts them. */
  readonly businessNotification?: {
    readonly revision: number;
    readonly kind: ImNotificationKind;
  };
  readonly businessNotificationItems: readonly NativeImBusinessNotificationInboxItem[];
  readonly businessNotificationUnreadCount: number;
  readonly walletIdentityStatus: NativeImWalletIdentityStatus;
  readonly socialIdentityUid: string | null;
  readonly walletIdentityVerifying: boolean;
  readonly walletIdentityVerificationFailed: boolean;
}

export interface NativeImState extends NativeImValues, NativeImOperations {}

export const NOTHING_UNREAD: NativeImUnreadSummary = {
  chat: 0,
  chatUnknown: false,
  contacts: 0,
  live: 0,
  announcements: 0,
  total: 0,
  totalUnknown: false,
  friendRequests: 0,
  connections: 0,
  groupInvites: 0,
  groupJoinRequests: 0,
  followers: 0,
  social: 0,
};
