import { router } from 'expo-router';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ChatKeyboardLift } from '../chat-kit/ChatKeyboardLift';
import { nativeImChatSettingsRoute } from '../chat-kit/chatSettingsRoute';
import { ImPrivateQuotaNotice } from '../chat-kit/ImPrivateQuotaNotice';
import { MessageTranslationSheet } from '../chat-kit/MessageTranslationSheet';
import { NativeImChatHeader } from '../chat-kit/NativeImChatHeader';
import { NativeImChatLatestButton } from '../chat-kit/NativeImChatLatestButton';
import { NativeImChatOverlays } from '../chat-kit/NativeImChatOverlays';
import { NativeImConnectionStatus } from '../chat-kit/NativeImConnectionStatus';
import { NativeImGroupChatBanners } from '../chat-kit/NativeImGroupChatBanners';
import type { NativeImChatProps } from './chatSurfaces';
import { NativeImPrivateRequestPanel } from './private/NativeImPrivateRequestPanel';
import { ChatDock } from './screen/ChatDock';
import { ChatMessageList } from './screen/ChatMessageList';
import { useChatController } from './screen/useChatController';
import { useChatSubject } from './screen/useChatSubject';
import { NativeImChatSearchBanner } from './search/NativeImChatSearchBanner';

interface NativeImChatScreenProps extends NativeImChatProps {
  /** The chat can be seen from now on. */
  onSurfaceReady: () => void;
}

/** One open chat. It may stay mounted behind another one; then nothing in it acts. */
export function NativeImChatScreen({ onSurfaceReady, ...chat }: NativeImChatScreenProps) {
  const { kind, targetId } = chat;
  const { pageBg } = useBrandTokens();
  const { top, bottom } = useSafeAreaInsets();
  const view = useChatController(chat, onSurfaceReady);
  const { conversation, content, relationship, writing } = view;
  const { search, viewport } = content;
  const subject = useChatSubject(chat, conversation);
  // Over older messages the banner leads back.
  const isAway =
    !search.active && !viewport.awaitingMemory && !viewport.positioning && !viewport.atBottom;
  return (
    <View style={{ flex: 1, backgroundColor: pageBg }}>
      <NativeImChatHeader
        {...subject}
        topInset={top}
        connectionIndicator={
          <NativeImConnectionStatus
            connection={conversation.connection}
            onRetry={() => void content.retry()}
          />
        }
        onBack={goBackOrHome}
        onSettings={() => router.push(nativeImChatSettingsRoute(kind, targetId))}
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
          <ChatDock
            key={view.scope}
            kind={kind}
            targetId={targetId}
            writing={writing}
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
