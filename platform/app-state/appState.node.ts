/*
 * Lets a test play the system that moves the app to and from the front.
 */
import { overlookOwnPrompts } from './overlookOwnPrompts';
import type { AppState, AppStatus } from './types';

const listeners = new Set<(status: AppStatus) => void>();
let status: AppStatus = 'active';

export const trueAppState: AppState = {
  current: () => status,
  subscribe: (listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

export const { appState, duringOwnPrompt } = overlookOwnPrompts(trueAppState);

export function setAppStatus(next: AppStatus): void {
  // Set before the listeners run, so that `current` agrees with what they are told.
  status = next;
  for (const listener of [...listeners]) listener(next);
}
