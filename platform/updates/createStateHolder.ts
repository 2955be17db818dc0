import { useSyncExternalStore } from 'react';
import type { UpdateState } from './types';

const IDLE: UpdateState = { isDownloading: false, progress: 0, isUpdatePending: false };

/** What the system's update service does for the phone: tells every screen how far a download is. */
export function createStateHolder() {
  const listeners = new Set<() => void>();
  let state = IDLE;
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  };
  return {
    set: (changes: Partial<UpdateState>) => {
      state = { ...state, ...changes };
      for (const listener of [...listeners]) listener();
    },
    reset: () => {
      state = IDLE;
    },
    useState: () => useSyncExternalStore(subscribe, () => state),
  };
}
