/*
 * Picks one of three screens for a chat without messages: loading, really empty, or failed with a
 * retry.
 */
import '@/ui/i18n/messages/messagingChat';
import MessageSquareOff from 'lucide-react-native/icons/message-square-off';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImConnection } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../messaging-kit/ImScreenState';

interface NativeImChatEmptyStateProps {
  connection: NativeImConnection;
  loading: boolean;
  /** Why the messages couldn't be loaded. */
  error: string | null;
  /** Why the user may not read them. */
  accessError?: string;
  kind: ImConversationKind;
  onRetry: () => void;
}

/** What a chat shows in place of messages. */
export function NativeImChatEmptyState(props: NativeImChatEmptyStateProps) {
  const { connection, accessError, kind, onRetry } = props;
  const t = useT();
  if (!props.error && !accessError) {
    // Without a connection nobody can tell whether the chat is empty, so it counts as loading even
    // if no request runs.
    if (props.loading || connection !== 'connected') {
      return <ImScreenState compact loading message={t('common.loading')} />;
    }
    return (
      <ImScreenState
        message={t(kind === 'group' ? 'social.messageEmpty' : 'social.privateEmpty')}
      />
    );
  }
  // Tells a lost connection from a failed request. It picks icon and title even when there is an
  // access error, which replaces just the hint. The text of error itself isn't shown; it only
  // leads here.
  const isCutOff = connection === 'error';
  return (
    <ImScreenState
      compact
      icon={isCutOff ? WifiOff : MessageSquareOff}
      title={t(isCutOff ? 'social.chatDisconnectedTitle' : 'social.chatLoadFailedTitle')}
      message={
        accessError || t(isCutOff ? 'social.chatDisconnectedHint' : 'social.chatLoadFailedHint')
      }
      onRetry={onRetry}
    />
  );
}
