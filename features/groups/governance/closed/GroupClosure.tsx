/*
 * Shows what closing a group would do and collects the consent for it. GroupClosure gets the
 * preview from useClosurePreview and hands it to ClosureImpact for display and to ClosureForm for
 * the reason, the typed number and the acknowledgement. When all of these hold for the version the
 * group has now, the form passes a ClosureWish up through onClose; the closing itself is left to
 * the caller. A transfer of the group is offered first, as another way.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import type { ImGroupClosurePreview } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceField } from '../../../chat-kit/GovernanceField';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { useClosurePreview } from './useClosurePreview';

/** What the owner has agreed to, with the version that they were shown. */
export interface ClosureWish {
  /**
   * Trimmed, and at least MIN_REASON characters long when the form sends it.
   */
  readonly reason: string;
  /**
   * The group's number as typed; by then it equals groupNo, or groupId where groupNo is empty.
   */
  readonly confirmation: string;
  /**
   * Taken from the preview, though the form lets a wish through only while this equals the group's
   * version.
   */
  readonly version: number;
}

interface GroupClosureProps {
  groupId: string;
  /** Of the group's state now. */
  version: number;
  /**
   * Has to keep its identity between renders: useClosurePreview reads again whenever it gets
   * another function.
   */
  isCurrent: () => boolean;
  canClose: boolean;
  onClose: (wish: ClosureWish) => void;
}

/**
 * The transfer replaces this screen in the navigation stack, so going back from there doesn't land
 * on the closure again.
 */
export function GroupClosure({
  groupId,
  version,
  isCurrent,
  canClose,
  onClose,
}: GroupClosureProps) {
  const t = useT();
  const { preview, busy, failed, reload } = useClosurePreview(groupId, isCurrent);
  const refresh = (
    <GovernanceButton label={t('imGovernance.refresh')} disabled={busy} onPress={reload} />
  );
  // The branches overlap. After a failed reload the earlier preview is still held, so the failure
  // notice, the impact and the form appear together; during the first read there is no preview,
  // and the loading notice stands alone.
  return (
    <>
      <GovernanceButton
        label={t('imGovernance.transfer')}
        disabled={!canClose}
        onPress={() =>
          router.replace({
            pathname: '/im/groups/[groupId]/governance-transfer',
            params: { groupId },
          })
        }
      />
      {failed || !preview ? (
        <>
          <GovernanceNotice
            message={t(busy ? 'imGovernance.loading' : 'imGovernance.previewFailed')}
          />
          {refresh}
        </>
      ) : null}
      {preview ? (
        <>
          <ClosureImpact preview={preview} />
          {preview.version === version ? null : (
            <>
              <GovernanceNotice message={t('imGovernance.previewStale')} />
              {refresh}
            </>
          )}
          <ClosureForm
            preview={preview}
            isStale={preview.version !== version}
            canClose={canClose}
            onClose={onClose}
          />
        </>
      ) : null}
    </>
  );
}

function ClosureImpact({ preview }: { preview: ImGroupClosurePreview }) {
  const t = useT();
  const language = useLanguage();
  const { memberCount, channelCount, effectiveAt, recoverableUntil, purgeAt } = preview;
  return (
    <>
      <GovernanceInfo
        label={t('imGovernance.affectedScope')}
        value={t('imGovernance.affectedCounts', { members: memberCount, channels: channelCount })}
      />
      <GovernanceInfo
        label={t('imGovernance.estimatedClosure')}
        value={governanceDate(effectiveAt, language)}
      />
      <GovernanceInfo
        label={t('imGovernance.recoverableUntil')}
        value={governanceDate(recoverableUntil, language)}
      />
      <GovernanceInfo label={t('imGovernance.purgeAt')} value={governanceDate(purgeAt, language)} />
      <GovernanceNotice message={t('imGovernance.closeImpact')} />
    </>
  );
}

interface ClosureFormProps extends Pick<GroupClosureProps, 'canClose' | 'onClose'> {
  preview: ImGroupClosurePreview;
  /**
   * True when the preview describes another version than the group has now; it blocks both
   * acknowledging and closing until a matching preview is read.
   */
  isStale: boolean;
}

/**
 * Counted after trimming: ' a ' has one character and isn't enough, 'ok' is.
 */
const MIN_REASON = 2;

function ClosureForm({ preview, isStale, canClose, onClose }: ClosureFormProps) {
  const t = useT();
  const [reason, setReason] = useState('');
  const [confirmation, setConfirmation] = useState('');
  /** The preview whose consequences were agreed to; the next one asks again. */
  const [acknowledged, setAcknowledged] = useState<ImGroupClosurePreview | null>(null);
  // Has to be typed exactly: for groupNo '1001' the input '1001 ' with a trailing space doesn't
  // match.
  const number = preview.groupNo || preview.groupId;
  // Compared by object identity, so a newly read preview asks again even when its contents are the
  // same. Agreement to a preview of version 4 stops counting once the group is at 5, and the
  // preview then read is another object.
  const isAcknowledged = acknowledged === preview && !isStale;
  const isReady = isAcknowledged && reason.trim().length >= MIN_REASON && confirmation === number;
  return (
    <>
      <GovernanceField
        label={t('imGovernance.reason')}
        placeholder={t('imGovernance.reasonPlaceholder')}
        value={reason}
        maxLength={200}
        multiline
        onChange={setReason}
      />
      <GovernanceField
        label={t('imGovernance.confirmGroupNumber', { number })}
        value={confirmation}
        maxLength={128}
        onChange={setConfirmation}
      />
      <GovernanceButton
        label={t(
          isAcknowledged ? 'imGovernance.impactAcknowledged' : 'imGovernance.acknowledgeImpact',
        )}
        disabled={!canClose || isStale}
        onPress={() => setAcknowledged(isAcknowledged ? null : preview)}
      />
      <GovernanceButton
        label={t('imGovernance.startClosure')}
        danger
        disabled={!canClose || !isReady}
        onPress={() => onClose({ reason: reason.trim(), confirmation, version: preview.version })}
      />
    </>
  );
}
