/*
 * Turns the governance state of a topic into notices, each shown only while its condition holds.
 * It keeps no state of its own: the countdown, the outdated flag and the refresh come from the
 * caller. Times that arrive loosely typed pass through useDate first, and Deadline leaves out its
 * notice when no time comes out.
 */
import { isRecord } from '@/api/isRecord';
import type { ChannelGovernanceState } from '@/im/requests/groups/channelGovernance';
import { useLanguage, useT } from '@/ui/i18n/t';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { CommunityNotice } from '../../CommunityNotice';
import { useCodeText } from '../useCodeText';

interface ChannelNoticesProps {
  state: ChannelGovernanceState;
  /** Until what is planned takes effect. */
  countdown: { readonly hours: number; readonly minutes: number };
  outdated: boolean;
  /**
   * The retry of the outdated notice calls it.
   */
  onRefresh: () => void;
}

/** Where the topic stands in its life, and what keeps it from being changed now. */
export function ChannelNotices({ state, countdown, outdated, onRefresh }: ChannelNoticesProps) {
  const t = useT();
  const codeText = useCodeText();
  const date = useDate();
  // The parent's operation has to pass isRecord before its effectiveAt is read; if that holds no
  // usable time, the loading text takes its place.
  const { lifecycle, moderatorCapacity, parentOperation, operation } = state;
  // Without an operation this is false, so both the countdown and the notice deadline are left
  // out. It also narrows operation, which lets the code below read effectiveAt without another
  // check.
  const isScheduled = operation?.status === 'scheduled';
  // The recovery deadline needs a closed lifecycle, while the purge deadline shows whenever
  // purgeAt is a non-empty string. Each restriction reason is its own React key, so the reasons
  // have to differ from each other.
  return (
    <>
      {lifecycle === 'active' ? null : (
        <CommunityNotice message={t(`imChannelGovernance.state.${lifecycle}`)} />
      )}
      {moderatorCapacity ? (
        <CommunityNotice message={t('groupTopicProfile.adminCapacity', { ...moderatorCapacity })} />
      ) : null}
      {state.inheritedClosure ? (
        <CommunityNotice message={t('imChannelGovernance.parentClosed')} />
      ) : null}
      {isRecord(parentOperation) ? (
        <CommunityNotice
          message={t('imChannelGovernance.parentNotice', {
            time: date(parentOperation.effectiveAt) ?? t('imGovernance.loading'),
          })}
        />
      ) : null}
      {state.restrictionReasons.map((reason) => (
        <CommunityNotice
          key={reason}
          message={codeText('imGovernance.errors.', reason, 'imChannelGovernance.restrictedHint')}
        />
      ))}
      {outdated ? (
        <CommunityNotice message={t('imGovernance.refreshRequired')} retry={onRefresh} />
      ) : null}
      {isScheduled ? (
        <CommunityNotice message={t('imChannelGovernance.remaining', { ...countdown })} />
      ) : null}
      <Deadline
        label="imChannelGovernance.noticeDeadline"
        time={isScheduled ? date(operation.effectiveAt) : undefined}
      />
      <Deadline
        label="imChannelGovernance.recoveryDeadline"
        time={lifecycle === 'closed' ? date(state.recoverableUntil) : undefined}
      />
      <Deadline label="imChannelGovernance.purgeDeadline" time={date(state.purgeAt)} />
    </>
  );
}

interface DeadlineProps {
  label:
    | 'imChannelGovernance.noticeDeadline'
    | 'imChannelGovernance.recoveryDeadline'
    | 'imChannelGovernance.purgeDeadline';
  /**
   * Undefined or empty means that there is no such deadline, and nothing is rendered.
   */
  time: string | undefined;
}

function Deadline({ label, time }: DeadlineProps) {
  const t = useT();
  return time ? <CommunityNotice message={t(label, { time })} /> : null;
}

/** Of what the service sends unchecked. */
function useDate(): (time: unknown) => string | undefined {
  // Null, a number or an empty string gives undefined and doesn't reach governanceDate, so callers
  // can hide the notice or fall back with ??.
  const language = useLanguage();
  return (time) => (typeof time === 'string' && time ? governanceDate(time, language) : undefined);
}
