/*
 * Holds the current time as state and renews it by a timer that sets itself again for each next
 * local midnight, and also whenever the app becomes active.
 */
import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

const PAST_MIDNIGHT_MS = 50;

/** The time, renewed whenever another day begins: for labels as "yesterday". */
export function useNativeImCalendarNow(): number {
  const [now, setNow] = useState(() => clock.now());
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const renew = () => {
      // Both the timer and the app state call this; clearing first keeps a single timer running.
      clearTimeout(timer);
      const time = clock.now();
      setNow(time);
      timer = setTimeout(renew, nextMidnight(time) + PAST_MIDNIGHT_MS - time);
    };
    renew();
    const unsubscribe = appState.subscribe(() => {
      if (appState.current() === 'active') renew();
    });
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, []);
  return now;
}

function nextMidnight(time: number): number {
  const date = new Date(time);
  // Day 32 of a month rolls over into the next one.
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1).getTime();
}
