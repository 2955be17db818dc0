/*
 * Keeps a time in state and renews it when an active announcement can have run out, so nothing has
 * to tick in between. Each new time picks the next expiry, and that expiry sets the next timer.
 */
import { useEffect, useState } from 'react';
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { runAt } from '@/platform/clock/runAt';

const MARGIN_MS = 50;

/** The time; renewed when one of the announcements expires, and when the app comes back. */
export function useAnnouncementClock(items: readonly ImGroupAnnouncement[]): number {
  const [now, setNow] = useState(clock.now);
  // A missing expiry parses to NaN and fails the comparison; with nothing left, Math.min gives
  // Infinity and no timer is set.
  const next = Math.min(
    ...items
      .filter(({ status }) => status === 'active')
      .map(({ expiresAt }) => Date.parse(expiresAt ?? ''))
      .filter((expiry) => expiry > now),
  );
  useEffect(() => {
    if (!Number.isFinite(next)) return;
    // The effect runs again only when next changes, so waking before the expiry would leave no
    // further timer; the margin puts the wake-up just after it.
    return runAt(next + MARGIN_MS, () => setNow(clock.now()));
  }, [next]);
  useEffect(
    () =>
      appState.subscribe(() => {
        if (appState.current() === 'active') setNow(clock.now());
      }),
    [],
  );
  return now;
}
