import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messagingChat';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImConnection } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import type { GroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { describeSendRestriction } from './describeSendRestriction';

/** What the composer says where nothing can be sent. */
export interface SendRestriction {
  /** Stands in the field. */
  readonly sendRestriction?: string;
  readonly checkingSendPermission?: boolean;
  readonly onRetryRestriction?: () => void;
  readonly onExplainRestriction: () => void;
}

/** For a group that doesn't let the user write. */
export function useGroupSendRestriction(
  { sendRestriction, reload }: GroupChatInfo,
  connection: NativeImConnection,
): SendRestriction | undefined {
  const t = useT();
  const { exact } = useNativeImTimeFormatter();
  if (!sendRestriction) return undefined;
  const canRetry = sendRestriction.kind === 'checkFailed' && connection !== 'error';
  const message = describeSendRestriction(sendRestriction, t, exact);
  return {
    ...explain(message),
    sendRestriction: message,
    checkingSendPermission: sendRestriction.kind === 'verifying',
    onRetryRestriction: canRetry ? () => void reload() : undefined,
  };
}

/** For private chats, which the service may keep from a user. */
export function usePrivateSendRestriction(
  permissions: { readonly privateChatEnabled?: boolean } | undefined,
): SendRestriction | undefined {
  const t = useT();
  if (!permissions || permissions.privateChatEnabled) return undefined;
  const message = t('social.privateChatOff');
  return { ...explain(message), sendRestriction: message };
}

/** Without a connection the user can write on, but send nothing. `error` is the store's. */
export function describeLostConnection(error: string | null): SendRestriction {
  return explain(messagingErrorText(error, 'social.messageConnectionUnavailable'));
}

const explain = (message: string) => ({
  onExplainRestriction: () => showToast({ message, action: 'info' }),
});
