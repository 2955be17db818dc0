import type { NativeImConnection } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import type { GroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { describeSendRestriction } from './describeSendRestriction';

/** What the composer says where the group doesn't let the user write, and what they can do about it. */
export function useSendRestriction(
  { sendRestriction, reload }: GroupChatInfo,
  connection: NativeImConnection,
) {
  const t = useT();
  const { exact } = useNativeImTimeFormatter();
  if (!sendRestriction) return undefined;
  const message = describeSendRestriction(sendRestriction, t, exact);
  const canRetry = sendRestriction.kind === 'checkFailed' && connection !== 'error';
  return {
    sendRestriction: message,
    checkingSendPermission: sendRestriction.kind === 'verifying',
    onRetryRestriction: canRetry ? () => void reload() : undefined,
    onExplainRestriction: () => showToast({ message, action: 'info' }),
  };
}
