/*
 * Wires the chat loader and the sending, message and conversation actions around one shared writer
 * and merges them into a single operations object. Two variables in the closure, the older history
 * and a revision counter, link the parts: conversation actions raise the counter, and the loader
 * reads both through getters.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageRules';
import type { LegacyImHistory } from '../storage/legacyCache';
import {
  createNativeImConversationLoader,
  type NativeImConversationLoader,
} from './history/conversationLoader';
import type { NativeImOperations } from './nativeImOperations';
import type { NativeImStore } from './nativeImStore';
import type { NativeImWriter } from './nativeImWriter';
import { createNativeImConversationActions } from './sending/conversationActions';
import { createNativeImMessageActions } from './sending/messageActions';
import { createNativeImOutgoing } from './sending/outgoing';

type ChatOperations = Pick<
  NativeImOperations,
  | 'loadConversation'
  | 'markConversationRead'
  | 'retryLegacyMedia'
  | 'sendText'
  | 'sendAttachment'
  | 'setPinned'
  | 'retryMessage'
  | 'recallMessage'
  | 'deleteMessage'
  | 'clearConversationHistory'
  | 'removeConversation'
  | 'showRemovedConversation'
>;

/** All that people do in their chats. */
export interface NativeImChats
  extends Pick<NativeImConversationLoader, 'start' | 'readRejoinedGroup'> {
  readonly operations: ChatOperations;
  /** The older service's chats of the account; null for none. */
  readonly setLegacyHistory: (history: LegacyImHistory | null) => void;
}

export function createNativeImChats(store: NativeImStore, writer: NativeImWriter): NativeImChats {
  let historyRevision = 0;
  let legacyHistory: LegacyImHistory | null = null;
  // The default list covers a null `legacyHistory`, whose optional chain yields undefined: no key
  // is then found in it.
  const isOf = (conversations: readonly { readonly key: string }[] = [], key: string) =>
    conversations.some((conversation) => conversation.key === key);

  const { start, readRejoinedGroup, ...loading } = createNativeImConversationLoader({
    store,
    writer,
    // A getter, since the loader is created while the history is still null; passing the value
    // would freeze that null.
    getLegacyHistory: () => legacyHistory,
    getHistoryRevision: () => historyRevision,
  });
  const conversationActions = createNativeImConversationActions({
    writer,
    // A key found in both lists gives false, so only chats that the SDK does not list count.
    isLegacyOnly: (key) =>
      isOf(legacyHistory?.conversations, key) && !isOf(writer.getSdkConversations(), key),
    raiseHistoryRevision: () => {
      historyRevision += 1;
    },
  });
  return {
    operations: {
      ...loading,
      ...createNativeImOutgoing(writer),
      ...createNativeImMessageActions(writer),
      ...conversationActions,
    },
    start,
    readRejoinedGroup,
    // The loader and `isLegacyOnly` read the variable while the writer is told separately, so both
    // must change together.
    setLegacyHistory: (history) => {
      legacyHistory = history;
      writer.setLegacyLists(history);
    },
  };
}
