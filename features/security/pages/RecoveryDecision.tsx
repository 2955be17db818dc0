/*
 * Takes the decision on one recovery request, with a reason and evidence for it. The parent keeps
 * the text as a draft. A press on approve or reject copies the trimmed text and the ids into the
 * decision, which opens the modal; the modal shows this copy and confirming sends it. What the
 * user has read is therefore what goes out, even if the draft changes in between.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Box } from '@/ui/toolkit/Box';
import type { SecurityReviewInput } from '../controller/accountSecurityController';
import { SecurityField } from '../kit/SecurityField';
import { SecurityNote } from '../kit/SecurityNote';
import { SecurityValue } from '../kit/SecurityValue';
import type { SecurityRecoveryReview } from '../records/securityRecoveryReview';
import { useAccountSecurityController } from '../useAccountSecurityController';

interface DecisionGrounds {
  reason: string;
  evidenceRef: string;
}

interface RecoveryDecisionProps {
  review: SecurityRecoveryReview;
  draft: DecisionGrounds;
  /**
   * Gets only the field that changed, so the parent has to merge it into the draft and not replace
   * the draft with it.
   */
  onChange: (change: Partial<DecisionGrounds>) => void;
}

export function RecoveryDecision({ review, draft, onChange }: RecoveryDecisionProps) {
  const t = useT();
  const { overview, busy, reviewRecovery } = useAccountSecurityController();
  // Null means that no question is open.
  const [decision, setDecision] = useState<SecurityReviewInput | null>(null);
  const { targetSocialAccountId, requestId } = review;
  const isOwn = targetSocialAccountId === overview?.socialAccountId;
  const reason = draft.reason.trim();
  const evidenceRef = draft.evidenceRef.trim();
  // The texts count only after trimming, so a reason of three spaces is as good as none and keeps
  // both buttons disabled.
  const isBlocked = busy || isOwn || !reason || !evidenceRef;
  const ask = (approve: boolean) =>
    setDecision({ targetSocialAccountId, requestId, approve, reason, evidenceRef });
  // Clearing the state takes effect with the next render, so the constant still holds the copy
  // that is sent after it. The modal closes without waiting for the result.
  const confirm = () => {
    if (busy || !decision) return;
    setDecision(null);
    void reviewRecovery(decision);
  };
  const approveLabel = t('accountSecurity.reviewApprove');
  const rejectLabel = t('accountSecurity.reviewReject');
  // Without a decision this gives the label for approval, which then only goes to a closed modal.
  const decisionLabel = decision?.approve === false ? rejectLabel : approveLabel;
  return (
    <>
      <SecurityValue
        label={t('accountSecurity.target')}
        value={`${targetSocialAccountId} / ${requestId}`}
        selectable
      />
      {isOwn ? <SecurityNote>{t('accountSecurity.reviewNoSelf')}</SecurityNote> : null}
      <SecurityField
        label={t('accountSecurity.reasonInput')}
        value={draft.reason}
        onChange={(text) => onChange({ reason: text })}
      />
      <SecurityField
        label={t('accountSecurity.evidence')}
        value={draft.evidenceRef}
        autoCapitalize="none"
        onChange={(text) => onChange({ evidenceRef: text })}
      />
      <AppButton
        variant="outline"
        text={approveLabel}
        disabled={isBlocked}
        onPress={() => ask(true)}
      />
      <AppButton
        variant="outline"
        text={rejectLabel}
        disabled={isBlocked}
        onPress={() => ask(false)}
      />
      <ConfirmModal
        title={decisionLabel}
        confirmText={decisionLabel}
        isOpen={decision !== null}
        isDisabled={busy}
        onClose={() => {
          // While the controller is busy, the question can't be dismissed.
          if (!busy) setDecision(null);
        }}
        onConfirm={confirm}
      >
        {decision ? <DecisionFacts decision={decision} /> : null}
      </ConfirmModal>
    </>
  );
}

/**
 * Reads the copy and not the draft, so it shows the trimmed texts that are about to be sent.
 */
function DecisionFacts({ decision }: { decision: SecurityReviewInput }) {
  const t = useT();
  return (
    <Box className="gap-[12px]">
      <SecurityNote>{t('accountSecurity.reviewWarning')}</SecurityNote>
      <SecurityValue
        label={t('accountSecurity.target')}
        value={`${decision.targetSocialAccountId} / ${decision.requestId}`}
      />
      <SecurityValue label={t('accountSecurity.reasonInput')} value={decision.reason} />
      <SecurityValue label={t('accountSecurity.evidence')} value={decision.evidenceRef} />
    </Box>
  );
}
