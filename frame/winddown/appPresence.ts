/*
 * Holds whether the app is in the foreground and since when, in the form that useSyncExternalStore
 * reads.
 */
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

export interface AppPresence {
  isActive: boolean;
  /** When the app last came or went, on the monotonic clock. */
  since: number;
}

export function createAppPresence() {
  let presence: AppPresence = {
    isActive: appState.current() === 'active',
    since: Number.NEGATIVE_INFINITY,
  };
  return {
    current: () => presence,
    subscribe: (onChange: () => void) =>
      appState.subscribe((status) => {
        // Replaced before onChange, whose listener reads current() at once; between changes the
        // object stays the same.
        presence = { isActive: status === 'active', since: clock.monotonicNow() };
        onChange();
      }),
  };
}
