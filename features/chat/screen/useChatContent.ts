/*
 * Builds the message list of an open chat as a chain in which each hook feeds the next. Blocked
 * users go into the mentions, a mention that is jumped to becomes the target of the search, and
 * the search hands out the messages that are listed. These become the rows that the viewport works
 * with. The history is told whether a search is active, and supplies the read marking that a retry
 * passes on.
 */
import { use } from 'react';
import { captureError } from '@/api/log/captureError';
import { readNativeImTimeline } from '@/im/model/timeline';
import { NativeImSceneActivityContext, useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { appInfo } from '@/platform/app-info/appInfo';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import type { NativeImChatProps } from '../chatSurfaces';
import { useNativeImChatMentions } from '../group/useNativeImChatMentions';
import { useNativeImGroupBlocks } from '../group/useNativeImGroupBlocks';
import { useNativeImSearchContext } from '../search/useNativeImSearchContext';
import { useNativeImChatHistory } from '../useNativeImChatHistory';
import { useNativeImChatViewport } from '../viewport/useNativeImChatViewport';

/** The messages that a chat lists, where its list stands, and what has been read of it. */
export function useChatContent(chat: NativeImChatProps, conversation: NativeImConversationView) {
  const { kind, targetId } = chat;
  const isGroup = kind === 'group';
  const isFocused = useNativeImSceneFocus();
  // A chat loads before it can be seen; only what is seen is read.
  const isVisible = use(NativeImSceneActivityContext)?.visible ?? isFocused;
  const blockedUserIds = useNativeImGroupBlocks(isGroup ? targetId : '');
  const mentions = useNativeImChatMentions({
    kind,
    targetId,
    focused: isVisible,
    conversation,
    blockedUserIds,
  });
  const { target } = mentions;
  // A mention that is jumped to goes before the message at which the chat was opened. The revision
  // comes from the mention alone and is undefined without one.
  const search = useNativeImSearchContext({
    kind,
    targetId,
    messageId: target?.messageId ?? chat.messageId,
    messageSentTime: target?.sentTime ?? toTime(chat.messageSentTime),
    requestRevision: target?.revision,
    session: conversation.session,
    normalMessages: conversation.conversationMessages,
  });
  // Gets focus and visibility separately, because a chat can be visible without being the focused
  // one.
  const history = useNativeImChatHistory(chat, isFocused, search.active, conversation, isVisible);
  const rows = readNativeImTimeline(search.messages, isGroup, appInfo.timeZone);
  const viewport = useNativeImChatViewport({
    kind,
    targetId,
    userId: conversation.payload?.userId,
    rows,
    search,
  });

  /** Connects anew where that is what failed, and loads what there is. */
  async function retry(): Promise<void> {
    try {
      // Reconnecting is awaited, so the load below starts only after it. If it throws, nothing is
      // loaded and the error is logged, so callers see no rejection.
      if (conversation.connection !== 'connected') await conversation.refresh();
      await conversation.loadConversation(kind, targetId, { markRead: history.markRead });
    } catch (error) {
      captureError(error, { operation: 'native_im_chat_retry' });
    }
  }

  return { blockedUserIds, mentions, search, history, rows, viewport, retry };
}

export type ChatContent = ReturnType<typeof useChatContent>;

/**
 * Number(undefined) and unreadable text give NaN, and NaN > 0 is false, so these end as undefined
 * just like zero and negative times. The text '1700' gives 1700.
 */
function toTime(text: string | undefined): number | undefined {
  const time = Number(text);
  return time > 0 ? time : undefined;
}
