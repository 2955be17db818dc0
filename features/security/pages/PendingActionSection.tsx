/*
 * Shows one unsettled request and lets the user send it again after a question. PendingActions
 * keeps track of which question is open: the button calls onAsk, the parent sets isAsked, and the
 * modal opens. Permission and busy come from the controller on each render, so they can still
 * block the answer while the question is open. The button to refresh depends on loading alone.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Box } from '@/ui/toolkit/Box';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import type { SecurityActionRequest } from '../records/securityAction';
import { useAccountSecurityController } from '../useAccountSecurityController';

interface PendingActionSectionProps {
  request: SecurityActionRequest;
  /** The user is asked whether to go on with it. */
  isAsked: boolean;
  /**
   * The parent remembers a single request, so asking about one closes the question about another.
   */
  onAsk: () => void;
  onClose: () => void;
}

export function PendingActionSection(props: PendingActionSectionProps) {
  const { request, isAsked, onAsk, onClose } = props;
  const { action, requestId, reason, evidenceRef } = request;
  const t = useT();
  const { overview, busy, loading, refresh, retryPendingAction } = useAccountSecurityController();
  // Without an overview, or without an entry for this action, the comparison is with undefined,
  // and the action counts as not allowed.
  const isAllowed = overview?.permissions[action]?.allowed === true;
  // Whoever has to freeze the account can't wait for anything else.
  const isHeld = busy && action !== 'freeze';
  // While busy, a permitted freeze stays available and a permitted revoke_session is blocked. A
  // freeze that isn't permitted is blocked too.
  const isBlocked = !isAllowed || isHeld;
  // Checks for itself that the question is open and nothing blocks it, whatever the modal does.
  // The question is closed before the retry starts, and only the id is handed over, so the retry
  // can't carry changed details from here.
  const confirm = () => {
    if (isBlocked || !isAsked) return;
    onClose();
    void retryPendingAction(requestId);
  };
  return (
    <SecuritySection title={t('accountSecurity.pendingActionTitle')}>
      <SecurityNote>{t('accountSecurity.pendingRestoreNotice')}</SecurityNote>
      <SecurityValue
        label={t('accountSecurity.socialAccount')}
        value={overview?.socialAccountId}
        selectable
      />
      <RequestFacts request={request} />
      {reason ? <SecurityValue label={t('accountSecurity.reasonInput')} value={reason} /> : null}
      {evidenceRef ? (
        <SecurityValue label={t('accountSecurity.evidence')} value={evidenceRef} />
      ) : null}
      {isAllowed ? null : <SecurityNote>{t('accountSecurity.pendingReadOnly')}</SecurityNote>}
      <AppButton
        variant="outline"
        text={t('accountSecurity.restoreAction')}
        disabled={isBlocked}
        onPress={onAsk}
      />
      <AppButton
        variant="outline"
        text={t('accountSecurity.refreshReceipt')}
        disabled={loading}
        onPress={() => void refresh()}
      />
      <ConfirmModal
        title={t('accountSecurity.restoreAction')}
        confirmText={t('accountSecurity.restoreAction')}
        isOpen={isAsked}
        isDisabled={isBlocked}
        onClose={() => {
          // Only a held action keeps the question open. If just the permission is gone, the user
          // can still leave.
          if (!isHeld) onClose();
        }}
        onConfirm={confirm}
      >
        <Box className="gap-[12px]">
          <SecurityNote>{t('accountSecurity.pendingRestoreNotice')}</SecurityNote>
          <RequestFacts request={request} />
        </Box>
      </ConfirmModal>
    </SecuritySection>
  );
}

/**
 * Shown both on the page and in the question, so the user confirms the same details. A target gets
 * a row only if the request names it.
 */
function RequestFacts({ request }: { request: SecurityActionRequest }) {
  const t = useT();
  const { action, requestId, targetDeviceId, targetSessionId, recoveryRequestId } = request;
  return (
    <>
      <SecurityValue
        label={t('accountSecurity.kind')}
        value={t(`accountSecurity.action_${action}`)}
      />
      <SecurityValue label={t('accountSecurity.requestId')} value={requestId} selectable />
      {targetDeviceId ? (
        <SecurityValue label={t('accountSecurity.device')} value={targetDeviceId} selectable />
      ) : null}
      {targetSessionId ? (
        <SecurityValue label={t('accountSecurity.session')} value={targetSessionId} selectable />
      ) : null}
      {recoveryRequestId ? (
        <SecurityValue label={t('accountSecurity.recovery')} value={recoveryRequestId} selectable />
      ) : null}
    </>
  );
}
