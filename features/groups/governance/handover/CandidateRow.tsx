/*
 * Shows one candidate as a settings row that can be chosen. The caller holds the choice and passes
 * it back as isChosen; a press only calls onChoose.
 */
import type { ImGovernanceCandidate } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';

interface CandidateRowProps {
  candidate: ImGovernanceCandidate;
  isChosen: boolean;
  /**
   * Up to the caller: eligible changes only the description here.
   */
  disabled: boolean;
  last: boolean;
  onChoose: () => void;
}

export function CandidateRow({ candidate, isChosen, disabled, last, onChoose }: CandidateRowProps) {
  const t = useT();
  const language = useLanguage();
  const { userId, publicUid, displayName, appointedAt, eligible } = candidate;
  // Stands in for an empty displayName, and is the row's value until the candidate is chosen.
  const id = publicUid || userId;
  // Used only when appointedAt is present; without it the row says that the tenure is unknown and
  // leaves eligibility out.
  const appointed = `${t('imGovernance.appointedAt')}: ${governanceDate(appointedAt, language)}`;
  const fitness = t(eligible ? 'imGovernance.eligible' : 'imGovernance.ineligible');
  return (
    <ImSettingsRow
      label={displayName || id}
      value={isChosen ? t('imGovernance.selected') : id}
      description={appointedAt ? `${appointed} · ${fitness}` : t('imGovernance.tenureUnknown')}
      disabled={disabled}
      last={last}
      onPress={onChoose}
    />
  );
}
