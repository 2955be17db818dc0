/*
 * Polls the service for its current page revision and reports whether it differs from the one the
 * running page was launched with. A timer that sets itself again after each check does the asking.
 * An answer is stored with its run, so one launch's answer doesn't count for another, and a failed
 * check leaves the last answer standing.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { requestPelvastraPageRevision } from '../launch/launchApi';

const INTERVAL_MS = 60_000;

export interface PageUpdateInput {
  active: boolean;
  /** Names one launch. */
  run: object;
  launchRevision?: string;
  baseUrl: string;
  owner: WalletCoreSessionOwner;
  requireCurrent: () => void;
}

/** Whether the service has newer pages than the one that runs; asks each minute while it is shown. */
export function usePelvastraPageUpdate({
  active,
  run,
  launchRevision,
  baseUrl,
  owner,
  requireCurrent,
}: PageUpdateInput): boolean {
  // Outlives the effect, so hiding the page doesn't reset the minute: shown again 30 s after the
  // last check, it waits 60 − 30 = 30 s; after 90 s, Math.max gives 0 and it asks at once.
  const lastCheck = useRef<{ run: object; time: number } | null>(null);
  const [answer, setAnswer] = useState<{ run: object; revision: string } | null>(null);
  const requireOwn = useEffectEvent(requireCurrent);
  const isWatched = active && launchRevision !== undefined;

  useEffect(() => {
    if (!isWatched) return;
    let isStopped = false;
    let timer: ReturnType<typeof setTimeout>;
    // Handed to the request too, so a cleanup in mid-check makes the next call throw into the
    // catch below.
    const requireWatch = () => {
      if (isStopped) throw new Error('PELVASTRA_PAGE_CHECK_STOPPED');
      requireOwn();
    };
    const check = async () => {
      try {
        requireWatch();
        lastCheck.current = { run, time: clock.monotonicNow() };
        const revision = await requestPelvastraPageRevision({
          baseUrl,
          owner,
          requireCurrent: requireWatch,
        });
        requireWatch();
        setAnswer({ run, revision });
      } catch {
        // The next check may go better.
      }
      if (!isStopped) timer = setTimeout(check, INTERVAL_MS);
    };

    // A new run counts from now: its first check comes a full minute after it was first watched.
    if (lastCheck.current?.run !== run) lastCheck.current = { run, time: clock.monotonicNow() };
    const sinceLast = clock.monotonicNow() - lastCheck.current.time;
    timer = setTimeout(check, Math.max(0, INTERVAL_MS - sinceLast));
    return () => {
      isStopped = true;
      clearTimeout(timer);
    };
  }, [isWatched, run, baseUrl, owner]);

  const isAnswered = launchRevision !== undefined && answer?.run === run;
  return isAnswered && answer.revision !== launchRevision;
}
