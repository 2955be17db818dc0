/*
 * Lays out one conversation from top to bottom: header, notices and banners, the message list, and
 * the dock, with sheets and overlays last. Nearly all state comes from a single controller call,
 * and the parts get slices of it as props, so they meet through the controller rather than through
 * each other. Red packets show this path: `ChatPackets` reports its entries to `setPackets`, and
 * they come back as `packets` for the dock, whose tray opens them.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ChatKeyboardLift } from '../../chat-kit/ChatKeyboardLift';
import { ImPrivateQuotaNotice } from '../../chat-kit/ImPrivateQuotaNotice';
import { MessageTranslationSheet } from '../../chat-kit/MessageTranslationSheet';
import { NativeImChatLatestButton } from '../../chat-kit/NativeImChatLatestButton';
import { NativeImChatOverlays } from '../../chat-kit/NativeImChatOverlays';
import { NativeImGroupChatBanners } from '../../chat-kit/NativeImGroupChatBanners';
import type { NativeImChatProps } from '../chatSurfaces';
import { NativeImPrivateRequestPanel } from '../private/NativeImPrivateRequestPanel';
import { NativeImChatSearchBanner } from '../search/NativeImChatSearchBanner';
import { ChatDock } from './ChatDock';
import { type ChannelHeader, ChatHeader } from './ChatHeader';
import { ChatMessageList } from './ChatMessageList';
import { ChatPackets } from './ChatPackets';
import { useChatController } from './useChatController';

export interface ConversationProps {
  chat: NativeImChatProps;
  /** What the header tells of the group's topics. */
  channels?: ChannelHeader;
  /** The chat can be seen from now on. */
  onSurfaceReady: () => void;
}

/** One open conversation. It may stay mounted behind another one; then nothing in it acts. */
export function Conversation({ chat, channels, onSurfaceReady }: ConversationProps) {
  // The kind decides which parts exist: a private chat gets the request panel, a group gets the
  // banners with pin and mentions. The list is drawn for both and gets an empty group id in a
  // private chat, which it turns into undefined for its rows.
  const { kind, targetId } = chat;
  const { pageBg } = useBrandTokens();
  // Handed to the keyboard lift instead of being set as padding on the root. The top inset isn't
  // read here, because the header takes it itself.
  const { bottom } = useSafeAreaInsets();
  // `view.scope` is the key of the dock and, with a prefix, of the red packets. When it changes,
  // React mounts both anew, so nothing they hold locally passes from one scope to the next. The
  // prefix is needed because the two are siblings, and equal keys would clash.
  const view = useChatController(chat, onSurfaceReady);
  const { conversation, content, relationship, writing } = view;
  // Together they decide what leads back to the latest messages, and it is never both: during a
  // search the banner does, otherwise the button. The button also waits until the viewport has its
  // remembered place and has stopped positioning, or it would flash up while the list is on its
  // way to the bottom.
  const { search, viewport } = content;
  // Over older messages the banner leads back.
  const isAway =
    !search.active && !viewport.awaitingMemory && !viewport.positioning && !viewport.atBottom;
  // List and dock share the keyboard lift, so they move together when the keyboard opens. Overlays
  // and the translation sheet stand outside it and after it, which keeps them out of that movement
  // and draws them over the chat.
  return (
    <View style={{ flex: 1, backgroundColor: pageBg }}>
      <ChatHeader
        chat={chat}
        conversation={conversation}
        channels={channels}
        onRetry={() => void content.retry()}
      />
      {kind === 'private' ? (
        <NativeImPrivateRequestPanel userId={targetId} governance={view.privateGovernance} />
      ) : null}
      {relationship ? <ImPrivateQuotaNotice relationship={relationship} /> : null}
      {search.active ? (
        <NativeImChatSearchBanner
          loading={search.loading}
          error={search.error}
          onResumeLatest={search.resumeLatest}
        />
      ) : null}
      {kind === 'group' ? (
        <NativeImGroupChatBanners
          groupId={targetId}
          governance={view.governance}
          info={view.group}
          pin={view.groupPin}
          mentions={content.mentions}
        />
      ) : null}
      <ChatKeyboardLift bottomInset={bottom}>
        <ChatMessageList
          kind={kind}
          conversation={conversation}
          content={content}
          group={view.group}
          groupId={kind === 'group' ? targetId : ''}
          rights={view.rights}
          canReact={view.canCompose}
          isLinkSafe={view.isLinkSafe}
          isAttachmentSafe={view.isAttachmentSafe}
          translation={view.translation}
          reactions={view.reactions}
          actions={view.actions}
          onLoadEarlier={() =>
            void conversation.loadConversation(kind, targetId, { earlier: true })
          }
        />
        <View>
          {isAway ? (
            <NativeImChatLatestButton
              newMessageCount={viewport.newBelowCount}
              onPress={viewport.scrollToLatest}
            />
          ) : null}
          <ChatPackets
            key={`packets:${view.scope}`}
            chat={chat}
            conversation={conversation}
            access={view.packetAccess}
            onEntries={view.setPackets}
          />
          <ChatDock
            key={view.scope}
            kind={kind}
            targetId={targetId}
            writing={writing}
            packets={view.packets}
            memberNames={view.group.memberNames}
            canCompose={view.canCompose}
            canMentionAll={view.isManager}
            restriction={view.restriction}
          />
        </View>
      </ChatKeyboardLift>
      <NativeImChatOverlays
        voice={writing.voice}
        actions={view.sheet}
        favorites={writing.favorites}
        stickers={writing.stickers}
      />
      <MessageTranslationSheet {...view.translation.sheetProps} />
    </View>
  );
}
