/*
 * Builds the complete state that stands in before there is a session: empty data, neutral flags
 * and an operation for each thing a screen may call. Screens can thus read and call without
 * checking whether messaging runs. The data and the operations share one empty session, and the
 * operations answer in one of a few plain ways instead of doing work.
 */
import type { NativeImOperations } from './nativeImOperations';
import { type NativeImState, NOTHING_UNREAD } from './nativeImState';
import { type NativeImSessionRefs, requireNativeImSession } from './sessionCapture';

/** What screens see until messaging runs: nobody is signed in, and nothing can be done. */
export function firstNativeImState(): NativeImState {
  // Made anew at each call, like the maps and sets below, so two states never share a session or a
  // collection. The operations get this same object.
  const session = { payloadRef: { current: null }, generationRef: { current: 0 } };
  return {
    payload: null,
    session,
    connection: 'idle',
    error: null,
    socialActivation: null,
    cacheHydrated: false,
    conversations: [],
    messages: new Map(),
    loadingConversationKeys: new Set(),
    historyHasMore: new Map(),
    groups: [],
    privateConversations: [],
    friendApplications: [],
    groupInvites: [],
    liveRooms: [],
    profiles: new Map(),
    unreadSummary: NOTHING_UNREAD,
    businessNotificationItems: [],
    businessNotificationUnreadCount: 0,
    walletIdentityStatus: 'resolving',
    socialIdentityUid: null,
    walletIdentityVerifying: false,
    walletIdentityVerificationFailed: false,
    ...operationsOfNobody(session),
  };
}

/**
 * Background work resolves with nothing, and actions that report success resolve with `false`, so
 * callers need no special case for a missing session.
 */
function operationsOfNobody(session: NativeImSessionRefs): NativeImOperations {
  const nothing = async () => undefined;
  const nothingDone = async () => false;
  // Asks for a session with the empty refs. Being async, it turns a throw in there into a rejected
  // promise, which callers handle like any failed operation.
  const refuse = async () => requireNativeImSession(session, null);
  return {
    refresh: nothing,
    refreshGroupInvites: nothing,
    recordJoinedGroup: nothing,
    hydrateProfiles: nothing,
    loadConversation: nothing,
    markConversationRead: nothingDone,
    retryLegacyMedia: nothing,
    sendText: nothingDone,
    sendAttachment: nothingDone,
    setPinned: refuse,
    retryMessage: nothingDone,
    recallMessage: nothing,
    deleteMessage: nothing,
    clearConversationHistory: refuse,
    removeConversation: refuse,
    // Not async like the others: callers get no promise to wait for.
    showRemovedConversation: () => undefined,
    updateProfile: nothingDone,
    refreshUnreadSummary: nothing,
    markBusinessNotificationRead: nothingDone,
    markAllBusinessNotificationsRead: nothingDone,
    requestWalletIdentityAccess: () => undefined,
    retryWalletIdentity: () => undefined,
    refreshRecoveredSocialIdentity: refuse,
    ensureSocialIdentity: null,
  };
}
