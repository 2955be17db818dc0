/*
 * Fills the shared chat header for one conversation. The subject is worked out from chat and
 * conversation, a group with topics adds its channel props, and the connection status sits inside
 * as an indicator with its own retry. Going back and opening the settings are handled here, while
 * a retry is left to the parent.
 */
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { nativeImChatSettingsRoute } from '../../chat-kit/chatSettingsRoute';
import { NativeImChatHeader } from '../../chat-kit/NativeImChatHeader';
import { NativeImConnectionStatus } from '../../chat-kit/NativeImConnectionStatus';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import type { NativeImChatProps } from '../chatSurfaces';
import { useChatSubject } from './useChatSubject';

/** Which topic is shown, and the ways to the others and to its members. */
export type ChannelHeader = Pick<
  ComponentProps<typeof NativeImChatHeader>,
  | 'channelLabel'
  | 'channelTopic'
  | 'channelsOpen'
  | 'otherChannelsUnread'
  | 'onToggleChannels'
  | 'onShowMembers'
>;

interface ChatHeaderProps {
  chat: NativeImChatProps;
  conversation: Pick<NativeImConversationView, 'group' | 'profile' | 'connection'>;
  channels?: ChannelHeader;
  onRetry: () => void;
}

export function ChatHeader({ chat, conversation, channels, onRetry }: ChatHeaderProps) {
  const { kind, targetId } = chat;
  const { top } = useSafeAreaInsets();
  const subject = useChatSubject(chat, conversation);
  // The order of the props matters: `channels` wins over equal names in `subject`, and what is
  // written out below wins over both. Without topics, spreading undefined adds nothing.
  return (
    <NativeImChatHeader
      {...subject}
      {...channels}
      topInset={top}
      connectionIndicator={
        <NativeImConnectionStatus connection={conversation.connection} onRetry={onRetry} />
      }
      onBack={goBackOrHome}
      onSettings={() => router.push(nativeImChatSettingsRoute(kind, targetId))}
    />
  );
}
