import { useSyncExternalStore } from 'react';
import { appState } from './appState';

/** Whether the app is in front; its own fingerprint prompts don't count as leaving. */
export function useIsAppActive(): boolean {
  return useSyncExternalStore(appState.subscribe, appState.current) === 'active';
}
