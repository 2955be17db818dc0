/*
 * Puts a confirmation dialog in front of two actions that the caller passes in. Asking only opens
 * the dialog; the action runs once the user confirms. The caller has to render the returned
 * `confirmationDialog` for the questions to appear.
 */
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/socialPosts';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';

/** Asks before a post is deleted or reported. `report` tells whether the service has taken it. */
export function usePostQuestions() {
  const t = useT();
  const toast = useAppToast();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // The result of `remove` is ignored here, so telling the user how it went is left to the caller.
  const askToDelete = (remove: () => Promise<unknown>) =>
    showNativeImConfirmation({
      title: t('social.postDeleteTitle'),
      message: t('social.postDeleteConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.postConfirmDelete'),
      onConfirm: () => void remove(),
    });
  const send = async (report: () => Promise<boolean>) => {
    // A `false` ends silently; the thanks are shown only after the report has resolved to `true`.
    if (!(await report())) return;
    toast.show({
      title: t('social.reportSubmittedTitle'),
      message: t('social.reportSubmitted'),
      action: 'success',
    });
  };
  const askToReport = (report: () => Promise<boolean>) =>
    showNativeImConfirmation({
      title: t('social.postReportTitle'),
      message: t('social.postReportConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.reportConfirmSubmit'),
      destructive: false,
      onConfirm: () => void send(report),
    });
  return { askToDelete, askToReport, confirmationDialog };
}
