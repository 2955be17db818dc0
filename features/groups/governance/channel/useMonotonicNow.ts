import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

const SECOND_MS = 1000;

/** A time that nobody can set; it goes on each second while the app is in front. */
export function useMonotonicNow(): number {
  const [now, setNow] = useState(clock.monotonicNow);
  useEffect(() => {
    const tick = () => {
      if (appState.current() === 'active') setNow(clock.monotonicNow());
    };
    const timer = setInterval(tick, SECOND_MS);
    const stop = appState.subscribe(tick);
    return () => {
      clearInterval(timer);
      stop();
    };
  }, []);
  return now;
}
