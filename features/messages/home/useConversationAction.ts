import { useRef } from 'react';
import { captureError } from '@/api/log/captureError';
import { isImSocialScopeCurrent } from '@/im/requests/scopedImRequest';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { type ConversationScope, captureConversationScope } from './conversationScope';

interface ConversationAction {
  readonly operation: string;
  readonly successKey?: MessageKey;
  readonly failureKey: MessageKey;
  readonly task: (scope: ConversationScope) => Promise<void>;
}

/** Runs one action at a time, and tells how it ended; a press during another one does nothing. */
export function useConversationAction(): (action: ConversationAction) => Promise<void> {
  const readState = useNativeImStateReader();
  const isRunning = useRef(false);
  return async ({ operation, successKey, failureKey, task }) => {
    const scope = isRunning.current ? null : captureConversationScope(readState().session);
    if (!scope) return;
    isRunning.current = true;
    try {
      await task(scope);
      if (successKey && isImSocialScopeCurrent(scope)) {
        showToast({ message: t(successKey), action: 'success' });
      }
    } catch (error) {
      captureError(error, { operation });
      if (isImSocialScopeCurrent(scope)) showToast({ message: t(failureKey), action: 'error' });
    } finally {
      isRunning.current = false;
    }
  };
}
