/*
 * Wraps the page's commands so that a failure is logged and becomes a text for the user. Those
 * that change something pass through runWhenIdle, which drops them while anything is busy, and
 * then through run, which catches what they throw. isCurrent is asked before a command starts and
 * again before its outcome is shown, so a late answer doesn't show up on a page that has moved on.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { NativeImConversationSettings } from '@/im/session/useNativeImConversationSettings';
import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { clearNativeImMediaCache } from './clearNativeImMediaCache';

interface SettingsCommandsOptions {
  /** Something else is being changed. */
  readonly isBusy: boolean;
  readonly conversation: NativeImConversationSettings;
  readonly isCurrent: () => boolean;
}

/** What the page does by itself, and how that went. */
export function useSettingsCommands(options: SettingsCommandsOptions) {
  const { isBusy, conversation, isCurrent } = options;
  const t = useT();
  const toast = useAppToast();
  const [clearing, setClearing] = useState(false);
  const [error, setError] = useState<MessageKey | null>(null);

  // Failures of the task end here, so a caller gets no rejection from it and learns of it through
  // `error`.
  const run = async (name: string, failureKey: MessageKey, task: () => Promise<void>) => {
    if (!isCurrent()) return;
    setError(null);
    try {
      await task();
    } catch (failure) {
      // Logged even if the page is no longer current; only the text for the user is held back
      // then.
      captureError(failure, { operation: `native_im_private_settings_${name}` });
      if (isCurrent()) setError(failureKey);
    }
  };
  // A press while something is busy is dropped without a message and isn't queued.
  const runWhenIdle = async (name: string, task: () => Promise<void>) => {
    if (!isBusy && !clearing) await run(name, 'social.chatSettingsUpdateFailed', task);
  };
  const succeed = (message: MessageKey) => {
    if (isCurrent()) toast.show({ message: t(message), action: 'success' });
  };

  return {
    clearing,
    /** For the user; empty for none. */
    error: conversation.error ?? (error ? t(error) : ''),
    // Clears the error kept here; the one of the conversation comes first in `error` and is left
    // to the reload.
    retry: () => {
      setError(null);
      void conversation.reload();
    },
    setMuted: (muted: boolean) => runWhenIdle('preference', () => conversation.setMuted(muted)),
    setPinned: (pinned: boolean) => runWhenIdle('preference', () => conversation.setPinned(pinned)),
    emptyMedia: () =>
      runWhenIdle('preference', async () => {
        await clearNativeImMediaCache();
        succeed('social.privateCacheCleared');
      }),
    // The caller picks the success text, which is shown only once the history is cleared. If that
    // fails, `finally` ends the clearing and run then sets the error.
    clearHistory: (doneKey: MessageKey) =>
      runWhenIdle('clear', async () => {
        setClearing(true);
        try {
          await conversation.clearHistory();
          succeed(doneKey);
        } finally {
          if (isCurrent()) setClearing(false);
        }
      }),
    // Goes past the idle check, since copying changes no setting and may happen while another
    // command runs.
    copy: (text: string) =>
      run('copy_uid', 'social.contactsUpgradeCopyFailed', async () => {
        await clipboard.write(text);
        succeed('social.contactsUpgradeCopied');
      }),
  };
}
