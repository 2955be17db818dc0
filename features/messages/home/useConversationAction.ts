/*
 * Wraps the actions on a conversation in one routine: capture the session, run the task, then show
 * a toast for its result. The task gets the captured scope, and the same scope decides afterwards
 * whether the user still is in the session that the toast belongs to.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { NativeImState } from '@/im/session/nativeImState';
import { captureNativeImScope, type NativeImScope } from '@/im/session/sessionScope';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';

interface ConversationAction {
  readonly operation: string;
  readonly successKey?: MessageKey;
  readonly failureKey: MessageKey;
  readonly task: (scope: NativeImScope) => Promise<void>;
}

type RunAction = (action: ConversationAction) => Promise<void>;

/** Runs one action at a time, and tells how it ended; a press during another one does nothing. */
export function useConversationAction(): RunAction {
  const readState = useNativeImStateReader();
  // Created once per component, so that isRunning outlasts renders and the returned function stays
  // the same.
  const [run] = useState(() => createActionRunner(readState));
  return run;
}

function createActionRunner(readState: () => NativeImState): RunAction {
  let isRunning = false;
  return async ({ operation, successKey, failureKey, task }) => {
    // Without a session nothing runs, and isRunning stays false for the next press.
    const scope = isRunning ? null : captureNativeImScope(readState().session);
    if (!scope) return;
    isRunning = true;
    try {
      await task(scope);
      if (successKey && scope.isLive()) showToast({ message: t(successKey) });
    } catch (error) {
      // Logged even when the session has ended; only the toast is held back.
      captureError(error, { operation });
      if (scope.isLive()) showToast({ message: t(failureKey), action: 'error' });
    } finally {
      isRunning = false;
    }
  };
}
