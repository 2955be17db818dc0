import type { AppState, AppStatus } from './types';

const listeners = new Set<(status: AppStatus) => void>();
let status: AppStatus = 'active';

export const appState: AppState = {
  current: () => status,
  subscribe: (listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

export function setAppStatus(next: AppStatus): void {
  status = next;
  for (const listener of [...listeners]) listener(next);
}
