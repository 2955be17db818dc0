import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { registerVisibleChatNotificationTarget } from '@/im/session/alerts/notificationAlerts';
import { chatViewportKey } from '@/im/session/chatViewportKey';
import { nativeImMessageNow } from '@/im/session/messageClock';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { hydrateNativeImChatViewportMemory } from '@/im/storage/viewportMemory';
import { getImConnectionRevision } from '@/im/transport/connectionStatus';
import { subscribeImTransportResync } from '@/im/transport/controls';
import { appState } from '@/platform/app-state/appState';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import type { NativeImConversationView } from '../chat-kit/useNativeImConversation';

interface Chat {
  readonly kind: ImConversationKind;
  readonly targetId: string;
}

interface History {
  /** Whether the user has begun a drag since the last page was asked for. */
  isDragging: boolean;
  canRead: () => boolean;
  /** The chat, its user and the connection of the last load; null once the app has been left. */
  loaded: { readonly owner: string; readonly connectionRevision: number } | null;
  hasLeftApp: boolean;
}

export interface NativeImChatHistory {
  /** Whether the chat may be marked read now. */
  readonly markRead: () => boolean;
  readonly onScrollBeginDrag: () => void;
  readonly onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

/** Where there are messages to be seen, the drawing of the chat goes first; but no longer than this. */
const LOAD_WITHIN_MS = 500;
/** How close to the list's top a drag asks for earlier messages. */
const TOP_DISTANCE = 80;

/**
 * Loads the chat when it opens, after each reconnect and return to the app, and page by page as the user
 * drags to its top. `isVisible` tells whether the user sees it, so that it may be marked read.
 */
export function useNativeImChatHistory(
  { kind, targetId }: Chat,
  isFocused: boolean,
  isBlocked: boolean,
  conversation: NativeImConversationView,
  isVisible = true,
): NativeImChatHistory {
  const { payload, connection, conversationMessages: messages, loadConversation } = conversation;
  const userId = payload?.userId;
  const isConnected = connection === 'connected';
  const isActive = useIsAppActive();
  const connectionRevision = useSyncExternalStore(
    subscribeImTransportResync,
    getImConnectionRevision,
  );
  const readState = useNativeImStateReader();
  const [history] = useState<History>(() => ({
    isDragging: false,
    canRead: () => false,
    loaded: null,
    hasLeftApp: false,
  }));

  const load = useEffectEvent((owner: string, isCurrent: () => boolean) => {
    const { loaded, hasLeftApp, canRead } = history;
    const isSame = isConnected && loaded?.owner === owner;
    const recoverHead = isSame && (hasLeftApp || loaded.connectionRevision !== connectionRevision);
    if (isConnected) {
      history.loaded = { owner, connectionRevision };
      history.hasLeftApp = false;
    }
    const background = messages.length > 0;
    const options = { markRead: canRead, isCurrent, background, recoverHead };
    loadConversation(kind, targetId, options).catch(reportReadMark);
    if (kind === 'private') void conversation.hydrateProfiles([targetId]);
  });
  const hasMessages = useEffectEvent(() => messages.length > 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each connection opens the chat anew
  useEffect(() => {
    history.isDragging = false;
    if (!isActive) history.hasLeftApp = true;
    if (!isFocused || !isActive || !userId) return;
    let isOpen = true;
    const isCurrent = () =>
      isOpen && appState.current() === 'active' && readState().payload?.userId === userId;
    const canRead = () => isVisible && isCurrent();
    history.canRead = canRead;
    const leave = registerVisibleChatNotificationTarget({
      userId,
      kind,
      targetId,
      current: canRead,
    });
    const run = async () => {
      // A load keeps the messages where the user reads, once that is known.
      const place = chatViewportKey({ kind, targetId }, userId);
      await hydrateNativeImChatViewportMemory(place);
      if (isCurrent()) load(place, isCurrent);
    };
    let cancel = () => {};
    if (hasMessages()) cancel = scheduleIdleWork(() => void run(), LOAD_WITHIN_MS);
    else void run();
    return () => {
      isOpen = false;
      history.canRead = () => false;
      cancel();
      leave();
    };
  }, [
    history,
    readState,
    kind,
    targetId,
    isFocused,
    isVisible,
    isActive,
    userId,
    connection,
    connectionRevision,
  ]);

  const markRead = useEffectEvent(() => {
    const readAt = nativeImMessageNow(messages, conversation.conversation);
    const { canRead } = history;
    conversation.markConversationRead(kind, targetId, readAt, canRead).catch(reportReadMark);
  });
  const newestIncoming = messages.findLast(({ outgoing }) => !outgoing)?.id;
  const canMark =
    kind === 'private' && isConnected && isFocused && isVisible && isActive && Boolean(userId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what arrives while the user reads is read, too
  useEffect(() => {
    if (canMark) markRead();
  }, [canMark, targetId, userId, connectionRevision, newestIncoming]);

  return {
    markRead: () => history.canRead(),
    onScrollBeginDrag: () => {
      history.isDragging = true;
    },
    onScroll: ({ nativeEvent }) => {
      const isAtTop = nativeEvent.contentOffset.y <= TOP_DISTANCE;
      const canLoad = isFocused && !isBlocked && !conversation.loading && messages.length > 0;
      if (!history.isDragging || !isAtTop || !canLoad || !conversation.hasEarlierMessages) return;
      history.isDragging = false;
      void loadConversation(kind, targetId, { earlier: true });
    },
  };
}

function reportReadMark(error: unknown): void {
  captureError(error, { operation: 'native_im_open_mark_read' });
}
