/*
 * Runs update checks from several triggers: a first timer, an interval, the app's return to the
 * front, requests from elsewhere and received notices. All of them go through `check`, which
 * shares its running flag, the wish for a forced check and the end time of the last one. A plain
 * trigger is dropped while a check runs or within a minute of the last end; a forced one skips the
 * gap and, during a check, is kept for one more afterwards. Stopping removes the triggers and
 * silences a check that is still under way.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { notifications } from '@/platform/notifications/notifications';
import { shouldPresentOtaNotice } from '../otaNotice';
import { subscribeOtaUpdateCheck } from '../otaRing';
import { OTA_NOTICE_TYPE } from '../parseOtaNotice';
import { runStartupUpdateCheck, type UpdateOutcome } from '../updateFlows';
import { getDismissedOtaUpdateId } from './otaUpdate';

const FIRST_CHECK_MS = 500;
const PERIOD_MS = 300_000;
const MIN_GAP_MS = 60_000;

interface UpdateCheckObserver {
  onOutcome: (outcome: UpdateOutcome) => void;
  /** Also after one that failed. */
  onCheckEnd: () => void;
  /** The user has read of the over-the-air update elsewhere. */
  onOtaRead: () => void;
}

/** Looks for updates while the app is in front, one check at a time. Gives the function that ends it. */
export function startUpdateChecks(observer: UpdateCheckObserver): () => void {
  let isStopped = false;
  let isRunning = false;
  let isForcedCheckWanted = false;
  // Minus infinity makes the first difference infinite, so the first check is never held back by
  // the gap.
  let lastEnd = Number.NEGATIVE_INFINITY;

  const check = async (isForced = false): Promise<void> => {
    if (isStopped || appState.current() !== 'active') return;
    if (isRunning) {
      // Forced wishes merge into one flag: three ring changes during a check lead to one more
      // check. A plain request leaves the flag as it was.
      isForcedCheckWanted ||= isForced;
      return;
    }
    // The gap counts from the end of the last check: a plain request 30,000 ms later is dropped,
    // one at 60,000 ms runs.
    if (!isForced && clock.now() - lastEnd < MIN_GAP_MS) return;
    isRunning = true;
    try {
      const outcome = await runStartupUpdateCheck(getDismissedOtaUpdateId());
      // Asked again after the wait, because the observer may have been stopped in the meantime.
      if (!isStopped) observer.onOutcome(withoutDismissed(outcome));
    } catch (error) {
      reportAs('active-update-check')(error);
    }
    // Must be cleared before the follow-up below, which would otherwise take this check for a
    // running one and return. A failed check gets here too, so it also starts the gap.
    isRunning = false;
    lastEnd = clock.now();
    if (isStopped) return;
    observer.onCheckEnd();
    if (!isForcedCheckWanted) return;
    // Cleared before the next check, so that a ring change during that one can ask for yet
    // another.
    isForcedCheckWanted = false;
    await check(true);
  };

  const checkAfterNotice = async (data: unknown) => {
    if (!isRecord(data) || data.type !== OTA_NOTICE_TYPE) return;
    // This check is not forced: a notice within the minute's gap starts nothing.
    if (await shouldPresentOtaNotice(data)) await check();
  };

  const firstCheck = setTimeout(check, FIRST_CHECK_MS);
  const nextChecks = setInterval(check, PERIOD_MS);
  const unsubscribes = [
    appState.subscribe((status) => status === 'active' && void check()),
    subscribeOtaUpdateCheck(({ type }) => {
      if (type === 'read') observer.onOtaRead();
      else void check(type === 'ring');
    }),
    notifications.onReceived(({ data }) => {
      // `check` reports its own failures, but judging the notice happens outside its `try`, so a
      // rejection is caught here.
      checkAfterNotice(data).catch(reportAs('ota-push-check'));
    }),
  ];
  return () => {
    isStopped = true;
    clearTimeout(firstCheck);
    clearInterval(nextChecks);
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}

/** The user may have put the update off during the check. */
function withoutDismissed(outcome: UpdateOutcome): UpdateOutcome {
  // Reads the put-off id anew; the one handed to the check may be out of date by now.
  const isDismissed = outcome.type === 'ota' && outcome.updateId === getDismissedOtaUpdateId();
  return isDismissed ? { type: 'none' } : outcome;
}

function reportAs(action: string): (error: unknown) => void {
  return (error) => captureError(error, { module: 'update', action });
}
