/*
 * Draws the messages of a conversation as a list and connects its events to those who need them.
 * The rows come ready-made from `content`, and for each one the list looks up the sender's role,
 * the reactions, the translation and what may be opened, then hands them to a `ChatRow`. Scrolling
 * feeds both the loading of history and the viewport, and visible rows feed mentions and group
 * info. While the viewport is still finding its position, the list is laid out but transparent,
 * and visibility reports are dropped.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingKit';
import { FlashList } from '@shopify/flash-list';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { nativeImCallSummaryDisplaySender } from '@/im/model/conversationRow';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImCalendarNow } from '@/im/session/useNativeImCalendarNow';
import { useT } from '@/ui/i18n/t';
import type { NativeImChatMessageActions } from '../../chat-kit/chatMessageActions';
import { NativeImChatEmptyState } from '../../chat-kit/NativeImChatEmptyState';
import type { MessageTranslation } from '../../chat-kit/useMessageTranslation';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import type { GroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import type { NativeImMessageReactions } from '../../chat-kit/useNativeImMessageReactions';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { ChatRow } from './ChatRow';
import { EarlierMessagesButton } from './EarlierMessagesButton';
import type { ChatAccess } from './useChatAccess';
import type { ChatContent } from './useChatContent';

interface ChatMessageListProps {
  kind: ImConversationKind;
  conversation: NativeImConversationView;
  content: ChatContent;
  group: GroupChatInfo;
  /** Empty in a private chat. */
  groupId: string;
  /** What the user may do in a private chat. */
  rights: ChatAccess['rights'];
  /**
   * `Conversation` passes the right to compose here, so whoever can't write can't react either.
   */
  canReact: boolean;
  /**
   * This and the next one are asked for each row as it is drawn. The row gets only the boolean, so
   * a new function doesn't redraw a memoized row as long as the answer stays the same.
   */
  isLinkSafe: (message: NativeImMessage) => boolean;
  isAttachmentSafe: (message: NativeImMessage) => boolean;
  translation: MessageTranslation;
  reactions: Pick<NativeImMessageReactions, 'getForMessage'>;
  /**
   * Goes to each row as it is. `ChatRow` is memoized, so a new object at each render would draw
   * all visible rows again.
   */
  actions: NativeImChatMessageActions;
  onLoadEarlier: () => void;
}

/** Below it, the way to earlier messages is a drag away. */
const MIN_MESSAGES_FOR_BUTTON = 20;

export function ChatMessageList(props: ChatMessageListProps) {
  const {
    kind,
    conversation,
    content,
    group,
    rights,
    isLinkSafe,
    reactions,
    translation,
    actions,
  } = props;
  const t = useT();
  const { blockedUserIds, mentions, search, history, rows, viewport } = content;
  // An empty list doesn't yet mean an empty chat: while connected, the empty state keeps loading
  // until `historyLoaded` is true. Without a connection this condition drops out, and the other
  // reasons for loading decide alone.
  const { connection, loading, historyLoaded, conversationMessages } = conversation;
  const time = useNativeImTimeFormatter();
  // Also given to the list as `extraData`. FlashList doesn't redraw its rows for a value that only
  // `renderItem` closes over, so without it the time separators would stay as they were when the
  // calendar moves on.
  const now = useNativeImCalendarNow();
  const currentUserId = conversation.payload?.userId ?? '';
  // The message at which a search opened the chat. An index outside the found messages gives
  // undefined, which equals no message id, so no row is highlighted.
  const highlightedId = search.active ? search.messages[search.initialIndex]?.id : undefined;
  const lastId = rows.at(-1)?.message.id;
  // Counts messages rather than rows, since one row can stand for several join notices: 20
  // messages drawn as 15 rows still bring the button, while 19 messages don't.
  const hasButton = !search.active && conversationMessages.length >= MIN_MESSAGES_FOR_BUTTON;
  return (
    <FlashList
      ref={viewport.listRef}
      data={rows}
      extraData={now}
      keyExtractor={({ message }) => message.id}
      style={{ opacity: viewport.positioning ? 0 : 1 }}
      contentContainerStyle={{ paddingHorizontal: 12, paddingTop: 12 }}
      maintainVisibleContentPosition={viewport.maintainVisibleContentPosition}
      keyboardDismissMode="none"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      viewabilityConfig={mentions.viewabilityConfig}
      onViewableItemsChanged={(change) => {
        // Nobody sees what stands there while the list is on its way.
        if (viewport.positioning) return;
        // What gets past the check above counts as seen: the mentions take each row that is
        // visible by at least 60 percent, and may mark the chat read on the strength of it.
        mentions.onViewableItemsChanged(change);
        group.onViewableItemsChanged(change);
      }}
      onScrollBeginDrag={() => {
        // The list takes one handler for each event, so history and viewport share this one.
        // Leaving out either call would keep that side from learning that the user, not the code,
        // began to scroll.
        history.onScrollBeginDrag();
        viewport.onScrollBeginDrag();
      }}
      onScrollEndDrag={viewport.onScrollEndDrag}
      onScroll={(event) => {
        history.onScroll(event);
        viewport.onScroll(event);
      }}
      onCommitLayoutEffect={viewport.onPositionLayout}
      ListHeaderComponent={
        hasButton ? (
          <EarlierMessagesButton
            isLoading={loading}
            hasEarlier={conversation.hasEarlierMessages}
            onPress={props.onLoadEarlier}
          />
        ) : null
      }
      ListEmptyComponent={
        search.active ? null : (
          <NativeImChatEmptyState
            connection={connection}
            loading={
              viewport.awaitingMemory ||
              loading ||
              !rights.isKnown ||
              (!historyLoaded && connection === 'connected')
            }
            error={conversation.error}
            accessError={
              !rights.isKnown && rights.hasFailed
                ? t('social.privateGovernanceLoadFailed')
                : undefined
            }
            kind={kind}
            onRetry={() => {
              // The empty state has one retry for two possible failures. Rights are read again
              // only if they are still unknown, and the messages are asked for in either case.
              if (!rights.isKnown) rights.readAgain();
              void content.retry();
            }}
          />
        )
      }
      renderItem={({ item: { message, showTime, joinNotices } }) => (
        <ChatRow
          message={message}
          joinNotices={joinNotices}
          separator={showTime ? time.separator(message.sentTime, now) : ''}
          highlighted={message.id === highlightedId}
          last={message.id === lastId}
          blocked={blockedUserIds.has(message.senderUserId)}
          groupId={props.groupId || undefined}
          member={group.membersById.get(nativeImCallSummaryDisplaySender(message))}
          groupRole={group.roleFor(message.senderUserId)}
          canReact={props.canReact}
          linksEnabled={isLinkSafe(message)}
          attachmentsEnabled={props.isAttachmentSafe(message)}
          translationState={translation.inlineProps(message.id).state}
          reactions={reactions.getForMessage(message.messageUId ?? message.id)}
          currentUserId={currentUserId}
          formatExactTime={time.exact}
          actions={actions}
        />
      )}
    />
  );
}
