import { useEffect, useState } from 'react';
import { clock } from '@/platform/clock/clock';
import type { UCardClock } from '../controller/ucardController';

/** Browsers run longer timers at once. */
const LONGEST_WAIT_MS = 86_400_000;

/**
 * The service's time in milliseconds, as far as it matters: it is renewed when the service has
 * answered, and when it passes one of the moments. Undefined before the first answer.
 */
export function useServerNow(
  serverClock: UCardClock | null,
  moments: readonly (string | null | undefined)[],
): number | undefined {
  const [reading, setReading] = useState(clock.monotonicNow);
  const now = serverClock
    ? serverClock.server + Math.max(0, reading - serverClock.observed)
    : undefined;
  const next = moments
    .map((moment) => (moment ? Date.parse(moment) : 0))
    .filter((moment) => now !== undefined && moment > now)
    .reduce((earliest, moment) => Math.min(earliest, moment), Number.POSITIVE_INFINITY);
  const due = serverClock ? next - serverClock.server + serverClock.observed : next;
  useEffect(() => {
    if (!Number.isFinite(due)) return;
    let timer = setTimeout(wait, 0);
    function wait() {
      const left = due - clock.monotonicNow();
      if (left <= 0) setReading(clock.monotonicNow());
      else timer = setTimeout(wait, Math.min(left, LONGEST_WAIT_MS));
    }
    return () => clearTimeout(timer);
  }, [due]);
  return now;
}
