import { useSyncExternalStore } from 'react';
import { clock } from '@/platform/clock/clock';

/** Draws its component anew once, when the moment comes. */
export function useHasPassed(moment: number | null): boolean {
  const subscribe = (onPassed: () => void) => {
    if (moment === null) return () => {};
    const timer = setTimeout(onPassed, Math.max(0, moment - clock.now()));
    return () => clearTimeout(timer);
  };
  return useSyncExternalStore(subscribe, () => moment !== null && moment <= clock.now());
}
