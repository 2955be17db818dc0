/*
 * Puts a conversation together from its messages, the notices above the field, the composer and
 * the sheets. The outer component decides whether there is a chat at all; the inner one gets
 * nearly all its state from useMessagePanel and spreads it over the parts. What the user does goes
 * back the same way: sending, replying and picking through the view, and refresh, retry and
 * discard through its controller. The list's ref is the one thing kept here, for scrolling to the
 * end.
 */
import '@/ui/i18n/messages/communityErrors';
import type { FlashListRef } from '@shopify/flash-list';
import { useRef } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { personName } from '@/im/model/personName';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { sentCommunityText } from '@/im/model/topics/communityText';
import { areCommunityWritesAvailable } from '@/im/session/topics/communityOwner';
import { useT } from '@/ui/i18n/t';
import { ChatKeyboardLift } from '../chat-kit/ChatKeyboardLift';
import { ImAttachmentConfirmation } from '../chat-kit/ImAttachmentConfirmation';
import { MessageTranslationSheet } from '../chat-kit/MessageTranslationSheet';
import { NativeImChatLatestButton } from '../chat-kit/NativeImChatLatestButton';
import { NativeImMentionSuggestions } from '../chat-kit/NativeImMentionSuggestions';
import { NativeImReplyPreview } from '../chat-kit/NativeImReplyPreview';
import { ImInlineNotice } from '../messaging-kit/ImInlineNotice';
import { CommunityNotice } from './CommunityNotice';
import { CommunityChatComposer } from './topic-chat/CommunityChatComposer';
import { CommunityMessageList } from './topic-chat/CommunityMessageList';
import { MessageActionsSheet } from './topic-chat/MessageActionsSheet';
import { PendingMessage } from './topic-chat/PendingMessage';
import { type MessagePanelOptions, useMessagePanel } from './topic-chat/useMessagePanel';

interface CommunityMessagePanelProps extends MessagePanelOptions {
  /** Says why the user can't write here. */
  readOnlyReason?: string;
}

/** The messages of a topic, channel or thread, and the field to write more. */
export function CommunityMessagePanel(props: CommunityMessagePanelProps) {
  const t = useT();
  // Asked before the inner panel is mounted, so that its hooks don't run where community writes
  // aren't available.
  if (!areCommunityWritesAvailable()) {
    return <CommunityNotice message={t('community.unavailable')} />;
  }
  // The key makes React mount a new panel for another conversation; without it the draft, the
  // pending message and other state of the old one could stay. The type is part of it, so a
  // channel and a thread with the same id remain apart: CHANNEL and t1 give "CHANNEL:t1".
  return <MessagePanel key={`${props.conversationType}:${props.targetId}`} {...props} />;
}

/**
 * The reason for not writing is split off here, since only the composer shows it; the rest goes to
 * the hook as it came.
 */
function MessagePanel({ readOnlyReason, ...options }: CommunityMessagePanelProps) {
  // The default look reaches the list alone, because the hook gets the options without it.
  const { appearance = 'community', parentGroupId, parentTopicId } = options;
  const { bottom } = useSafeAreaInsets();
  const view = useMessagePanel(options);
  const { messages, draft, picker, actions, translation, notice } = view;
  const { controller, pending, historical, capped } = messages;
  // Null until the list is mounted, hence the optional calls on it.
  const list = useRef<FlashListRef<CommunityMessage>>(null);
  // The end of such a list isn't taken for the latest message, so the button to the latest shows
  // even when the user is at the bottom.
  const isOld = historical || capped;
  // Without a reply the preview gets no message and an empty name. A reply for which
  // sentCommunityText finds nothing is previewed with an empty text.
  const { reply } = draft;
  return (
    <View style={{ flex: 1 }}>
      <ChatKeyboardLift bottomInset={bottom}>
        <View style={{ flex: 1 }}>
          <CommunityMessageList listRef={list} view={view} appearance={appearance} />
        </View>
        <View>
          {isOld || !view.isAtBottom ? (
            <NativeImChatLatestButton
              newMessageCount={0}
              onPress={() => {
                // The refresh is begun but not awaited, and the scroll follows at once. It is
                // animated only if the list stays as it is.
                if (isOld) void controller.refresh();
                void list.current?.scrollToEnd({ animated: !isOld });
              }}
            />
          ) : null}
          {notice ? (
            <ImInlineNotice
              message={notice}
              onRetry={view.canRefresh ? () => void controller.refresh() : undefined}
            />
          ) : null}
          {pending ? (
            <PendingMessage
              message={pending}
              isSending={messages.sending}
              disabled={messages.busy}
              onRetry={() => void controller.retry()}
              onDiscard={() => void controller.discard()}
            />
          ) : null}
          <NativeImReplyPreview
            message={
              reply && {
                senderUserId: reply.senderId,
                text: sentCommunityText(reply) ?? '',
              }
            }
            name={reply ? personName(messages.profiles.get(reply.senderId)) : ''}
            onCancel={draft.cancelReply}
          />
          {parentGroupId ? (
            <NativeImMentionSuggestions
              composer={draft}
              groupId={parentGroupId}
              topicId={parentTopicId}
              canMentionAll={false}
            />
          ) : null}
          <CommunityChatComposer
            value={draft.value}
            inputRef={draft.inputRef}
            selection={draft.inputSelection}
            canPost={view.canPost}
            canSend={view.canSend}
            busy={messages.sending}
            readOnlyReason={readOnlyReason}
            onChangeText={draft.onChangeText}
            onCursor={draft.onCursor}
            onSend={() => {
              // The view holds the draft, so the composer only reports the press and passes no
              // text. The scroll doesn't wait for the message to be sent.
              view.sendText();
              void list.current?.scrollToEnd();
            }}
            onPick={(kind, original) => void picker.pick(kind, original)}
          />
        </View>
      </ChatKeyboardLift>
      <MessageActionsSheet actions={actions.sheet} onClose={actions.closeSheet} />
      <ImAttachmentConfirmation
        attachment={picker.selection}
        busy={picker.confirming}
        error={picker.error}
        onSend={() => void picker.confirm()}
        onClose={picker.cancel}
        onOriginalChange={picker.setOriginal}
      />
      <MessageTranslationSheet {...translation.sheetProps} />
    </View>
  );
}
