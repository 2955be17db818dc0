/*
 * Lets the user search for a successor, pick one and pass the pick to the caller. Text, pages and
 * choice all come from useCandidates; this component holds no state of its own. Typing goes out
 * through setQuery and comes back as a cleared list and then new items, while a pressed row comes
 * back as chosen. The invitation button sends nothing itself: it hands the chosen candidate to
 * onInvite.
 */
import { router } from 'expo-router';
import type { ImGovernanceCandidate } from '@/im/model/groups/governanceRecords';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceField } from '../../../chat-kit/GovernanceField';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';
import { useCodeText } from '../useCodeText';
import { CandidateRow } from './CandidateRow';
import { useCandidates } from './useCandidates';

interface OwnershipTransferProps {
  groupId: string;
  isCurrent: () => boolean;
  canSubmit: ImGroupGovernanceController['canSubmit'];
  /**
   * Called with the candidate as it was when chosen; the button is enabled only while that record
   * is eligible, the transfer may be submitted and no read is running.
   */
  onInvite: (candidate: ImGovernanceCandidate) => void;
}

/** Who is to get the group. */
export function OwnershipTransfer(props: OwnershipTransferProps) {
  const { groupId, isCurrent, canSubmit, onInvite } = props;
  const t = useT();
  const codeText = useCodeText();
  const candidates = useCandidates(groupId, isCurrent);
  // chosen is kept apart from items, so it survives a reload or a further page; new search text
  // drops it.
  const { items, busy, failed, chosen } = candidates;
  // Gates both the rows and the invitation button: without it the list can be read but nobody can
  // be chosen.
  const canInvite = canSubmit('transfer_create');
  // With no rows, busy, failed and neither of them each lead to their own message. During the
  // typing pause the list is empty but busy, so the user sees the loading text and not that there
  // are no candidates.
  const isEmpty = items.length === 0;
  return (
    <>
      <GovernanceNotice message={t('imGovernance.transferImpact')} />
      <GovernanceField
        label={t('imGovernance.searchCandidates')}
        placeholder={t('imGovernance.searchPlaceholder')}
        value={candidates.query}
        maxLength={80}
        onChange={candidates.setQuery}
      />
      {failed ? (
        <>
          <GovernanceNotice message={t('imGovernance.candidatesFailed')} />
          <GovernanceButton
            label={t('imGovernance.refresh')}
            disabled={busy}
            onPress={() => void candidates.reload()}
          />
        </>
      ) : null}
      {busy && isEmpty ? <GovernanceNotice message={t('imGovernance.loading')} /> : null}
      {isEmpty ? null : (
        <ImSettingsSection>
          {items.map((candidate, index) => (
            <CandidateRow
              key={candidate.userId}
              candidate={candidate}
              isChosen={chosen?.userId === candidate.userId}
              disabled={!candidate.eligible || !canInvite}
              last={index === items.length - 1}
              onChoose={() => candidates.choose(candidate)}
            />
          ))}
        </ImSettingsSection>
      )}
      {isEmpty && !busy && !failed ? (
        <>
          <GovernanceNotice message={t('imGovernance.noCandidates')} />
          <GovernanceButton
            label={t('imGovernance.manageAdministrators')}
            onPress={() => router.push({ pathname: '/im/groups/[groupId]', params: { groupId } })}
          />
        </>
      ) : null}
      {items
        .filter(({ eligible }) => !eligible)
        .map(({ userId, displayName, publicUid, reasonCode = '' }) => (
          <GovernanceInfo
            key={userId}
            label={displayName || publicUid || userId}
            value={codeText('imGovernance.errors.', reasonCode, 'imGovernance.ineligibleReason')}
          />
        ))}
      {candidates.hasMore ? (
        <GovernanceButton
          label={t('imGovernance.loadMore')}
          disabled={busy || failed}
          onPress={() => void candidates.loadMore()}
        />
      ) : null}
      {chosen ? (
        <GovernanceInfo
          label={t('imGovernance.successor')}
          value={`${chosen.displayName}\n${chosen.publicUid || chosen.userId}`}
        />
      ) : null}
      <GovernanceButton
        label={t('imGovernance.sendInvitation')}
        disabled={!chosen?.eligible || !canInvite || busy}
        onPress={() => chosen && onInvite(chosen)}
      />
    </>
  );
}
