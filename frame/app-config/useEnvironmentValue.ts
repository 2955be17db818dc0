import { useSyncExternalStore } from 'react';

/** Asks at every draw: a developer can change the API environment while the app runs. */
export function useEnvironmentValue(read: () => string): string {
  return useSyncExternalStore(subscribeToNothing, read);
}

function subscribeToNothing(): () => void {
  return () => {};
}
