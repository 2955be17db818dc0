/*
 * Lays out one governance operation as a run of labelled lines, in a fixed order from its
 * reference to its reason. The status goes through useCodeText with a fallback key, and dates go
 * through governanceDate with the current language. Successor, expiry, effective date and reason
 * get a line only where the operation has them.
 */
import type { ImGovernanceOperation } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { useCodeText } from '../useCodeText';

/** The facts of one handover, closure or restoration. */
export function OperationInfo({ operation }: { operation: ImGovernanceOperation }) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  // A value alone isn't enough for the expiry: its line also needs the status
  // 'awaiting_acceptance'. An operation in another status that still carries expiresAt doesn't
  // show it.
  const { status, targetUserId, expiresAt, effectiveAt, reason } = operation;
  return (
    <>
      <GovernanceInfo label={t('imGovernance.operationReference')} value={operation.operationId} />
      <GovernanceInfo
        label={t('imGovernance.operationResult')}
        value={codeText('imGovernance.operationStatus.', status, 'imGovernance.unknownState')}
      />
      <GovernanceInfo
        label={t('imGovernance.initiator')}
        value={`#${operation.initiatorAccountId}`}
      />
      {targetUserId ? (
        <GovernanceInfo label={t('imGovernance.successor')} value={targetUserId} />
      ) : null}
      <GovernanceInfo
        label={t('imGovernance.createdAt')}
        value={governanceDate(operation.createdAt, language)}
      />
      {expiresAt && status === 'awaiting_acceptance' ? (
        <GovernanceInfo
          label={t('imGovernance.invitationExpiresAt')}
          value={governanceDate(expiresAt, language)}
        />
      ) : null}
      {effectiveAt ? (
        <GovernanceInfo
          label={t('imGovernance.effectiveAt')}
          value={governanceDate(effectiveAt, language)}
        />
      ) : null}
      {reason ? <GovernanceInfo label={t('imGovernance.reason')} value={reason} /> : null}
    </>
  );
}
