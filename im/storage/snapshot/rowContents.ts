/*
 * Chooses what the rows of a save contain: the conversation records, the messages of one chat, and
 * the metadata row that joins those records with groups, private conversations and profiles. Where
 * retired users are filtered out, that happens before the limit, so they take no room from others.
 */
import {
  NATIVE_IM_INITIAL_HISTORY_LIMIT,
  NATIVE_IM_MESSAGE_BUDGET,
  NativeImMessageCapacityError,
  nativeImMessageBytes,
  retainNativeImMessageWindow,
} from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { visibleRetiredImMessage } from '@/im/model/retiredUsers';
import { type PersistedNativeImConversation, persistConversation } from './conversations';
import { pendingMessagesInNativeImWindow } from './pendingMessages';
import { sortMessages } from './persistMessage';
import { isRetiredChat, visibleMessages } from './removeRetiredUsers';
import type { NativeImCacheSnapshot } from './types';

const MAX_CONVERSATIONS = 100;
const MAX_RECORDS = 500;

export function persistConversations(
  { conversations }: NativeImCacheSnapshot,
  retiredUserIds: ReadonlySet<string>,
): PersistedNativeImConversation[] {
  // The first hundred in the snapshot's order are kept; nothing is sorted here.
  return conversations
    .filter(({ key }) => !isRetiredChat(key, retiredUserIds))
    .slice(0, MAX_CONVERSATIONS)
    .map((conversation) => {
      const { latest } = conversation;
      const visible = latest && visibleRetiredImMessage(latest, retiredUserIds);
      const isVisible = visible === latest;
      // An unchanged conversation is passed on as the same object, so that `persistConversation`
      // finds its earlier record. A copy is unknown there and is converted anew.
      return persistConversation(
        isVisible ? conversation : { ...conversation, latest: visible ?? undefined },
      );
    });
}

/** The newest sent messages and all unsent ones. */
export function keptMessages(
  messages: readonly NativeImMessage[],
  retiredUserIds: ReadonlySet<string>,
): readonly NativeImMessage[] {
  const own = messages.filter((message) => message.historySource !== 'rongcloud');
  const visible = visibleMessages(own, retiredUserIds);
  const isTooLarge = (message: NativeImMessage) =>
    nativeImMessageBytes(message) > NATIVE_IM_MESSAGE_BUDGET.messageBytes;
  // An unsent message that is too large fails the whole save instead of being left out silently.
  // The size of sent ones isn't tested here.
  if (pendingMessagesInNativeImWindow(visible).some(isTooLarge)) {
    throw new NativeImMessageCapacityError('size');
  }
  // Sorted first, because the window is taken from the latest end.
  return retainNativeImMessageWindow(
    sortMessages(visible),
    'latest',
    NATIVE_IM_INITIAL_HISTORY_LIMIT,
  );
}

export function metadataRow(
  { groups, privateConversations, profiles }: NativeImCacheSnapshot,
  conversations: readonly PersistedNativeImConversation[],
  retiredUserIds: ReadonlySet<string>,
) {
  // The profiles become a plain object, as JSON would turn a Map into '{}'.
  return {
    conversations,
    groups: groups.slice(0, MAX_RECORDS),
    privateConversations: privateConversations
      .filter((record) => !retiredUserIds.has(String(record.otherUserId)))
      .slice(0, MAX_RECORDS),
    profiles: Object.fromEntries(
      [...profiles].filter(([userId]) => !retiredUserIds.has(userId)).slice(0, MAX_RECORDS),
    ),
  };
}
