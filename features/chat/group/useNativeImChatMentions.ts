import {
  useEffect,
  useInsertionEffect,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { NativeImTimelineItem } from '@/im/model/timeline';
import { nativeImMessageMentionKind } from '@/im/model/unreadCounts';
import {
  createNativeImMentions,
  type NativeImMentions,
  type NativeImMentionTarget,
  NO_MENTIONS,
} from '@/im/session/history/mentions';
import type { NativeImState } from '@/im/session/nativeImState';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';

interface ChatMentionsOptions {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** Whether the user sees the chat. */
  readonly focused: boolean;
  readonly conversation: NativeImConversationView;
  readonly blockedUserIds: ReadonlySet<string>;
}

export interface NativeImChatMentions {
  /** Messages that mention the user, and that they haven't seen; the oldest first. */
  readonly pending: readonly NativeImMessage[];
  /** "me" when one of them names the user, "all" when all of them mean everybody. */
  readonly kind: 'me' | 'all';
  /** What `openNext` asked for last; the chat opens at it as at a message that was searched. */
  readonly target: NativeImMentionTarget | null;
  readonly openNext: () => void;
  /** Both go to the list. */
  readonly viewabilityConfig: { readonly itemVisiblePercentThreshold: number };
  readonly onViewableItemsChanged: (change: {
    readonly viewableItems: readonly { readonly item: NativeImTimelineItem }[];
  }) => void;
}

const VIEWABILITY = { itemVisiblePercentThreshold: 60 };

const nothing = () => () => {};
const noMentions = () => NO_MENTIONS;

/** Keeps the mentions of an open group, and marks it read as far as the user sees it. */
export function useNativeImChatMentions(options: ChatMentionsOptions): NativeImChatMentions {
  const { kind, targetId, focused, blockedUserIds } = options;
  const { conversationMessages, conversation: record, payload } = options.conversation;
  const userId = payload?.userId ?? '';
  const owner = [useNativeImAccountKey(), kind, targetId].join(':');
  const readState = useNativeImStateReader();
  const [present] = useState<Present>(() => ({ seenOwner: null, blockedUserIds }));
  useInsertionEffect(() => {
    present.seenOwner = focused ? owner : null;
    present.blockedUserIds = blockedUserIds;
    return () => {
      present.seenOwner = null;
    };
  }, [present, focused, owner, blockedUserIds]);

  const mentions = useScopedObject(owner, () =>
    kind === 'group' && userId
      ? openMentions(readState, present, { owner, userId, targetId })
      : null,
  );
  const { pending, target } = useSyncExternalStore(
    mentions?.subscribe ?? nothing,
    mentions?.getSnapshot ?? noMentions,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the holder reads the chat itself
  useEffect(() => {
    if (focused) mentions?.collect();
  }, [mentions, focused, conversationMessages, record?.unreadMentions, blockedUserIds]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the holder reads the chat itself
  useLayoutEffect(() => {
    if (focused) mentions?.seeAgain();
  }, [mentions, focused, record?.visibleRead, blockedUserIds]);

  const namesUser = pending.some((message) => nativeImMessageMentionKind(message, userId) === 'me');
  return {
    pending,
    kind: namesUser ? 'me' : 'all',
    target,
    openNext: () => mentions?.openNext(),
    viewabilityConfig: VIEWABILITY,
    onViewableItemsChanged: ({ viewableItems }) =>
      mentions?.see(viewableItems.map(({ item }) => item.message)),
  };
}

/** What the holder asks for at the moment of the call. */
interface Present {
  /** Null while the user doesn't see the chat. */
  seenOwner: string | null;
  blockedUserIds: ReadonlySet<string>;
}

interface Owner {
  readonly owner: string;
  readonly userId: string;
  readonly targetId: string;
}

function openMentions(
  readState: () => NativeImState,
  present: Present,
  { owner, userId, targetId }: Owner,
): NativeImMentions {
  const key = conversationKey('group', targetId);
  const isSeen = () => present.seenOwner === owner && appState.current() === 'active';
  return createNativeImMentions({
    userId,
    targetId,
    isSeen,
    readChat: () => {
      const { messages, conversations } = readState();
      return {
        messages: messages.get(key) ?? [],
        conversation: conversations.find((conversation) => conversation.key === key),
        blockedUserIds: present.blockedUserIds,
      };
    },
    markRead: (read) =>
      readState().markConversationRead('group', targetId, read.readAt, isSeen, read),
  });
}
