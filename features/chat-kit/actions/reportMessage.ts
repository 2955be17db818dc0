/*
 * Reports a received message and then shows a toast. If the request fails, the error goes to the
 * caller and no toast appears.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { reportImMessage } from '@/im/requests/reportImMessage';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import type { ReportReason } from './sheetTexts';

/** Thanks the user, while they are still in the chat. */
export async function reportMessage(
  message: NativeImMessage,
  reason: ReportReason,
  isCurrent: () => boolean,
): Promise<void> {
  const { conversationKind, targetId, messageUId, senderUserId, text, outgoing } = message;
  // Without the service's id, or for the user's own message, nothing is sent and nothing shown.
  if (!messageUId || outgoing) return;
  const report = { messageUId, senderUserId, content: text, reason };
  const { caseId } = await reportImMessage(
    conversationKind === 'private'
      ? { ...report, conversationType: 'PRIVATE', targetUserId: targetId }
      : { ...report, conversationType: 'GROUP', groupId: targetId },
  );
  // The report has gone through by now; leaving the chat only drops the toast.
  if (!isCurrent()) return;
  // Without a usable case number the toast falls back to the general text.
  const isNumbered = typeof caseId === 'string' && caseId !== '';
  showToast({
    title: t('social.reportSubmittedTitle'),
    message: isNumbered ? t('social.privateReportCase', { caseId }) : t('social.reportSubmitted'),
  });
}
