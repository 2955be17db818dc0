import { useSyncExternalStore } from 'react';
import { clock } from '@/platform/clock/clock';
import { runAt } from '@/platform/clock/runAt';

/** Draws its component anew once, when the moment comes. */
export function useHasPassed(moment: number | null): boolean {
  const subscribe = (onPassed: () => void) =>
    moment === null ? () => {} : runAt(moment, onPassed);
  return useSyncExternalStore(subscribe, () => moment !== null && moment <= clock.now());
}
