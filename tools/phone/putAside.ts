import type { AppRun } from './NativeSide';

/** One of the system's own screens stands before the app for a moment. */
export async function putAside({ setStatus, timers }: AppRun): Promise<void> {
  setStatus('background');
  await new Promise((resolve) => timers.start(() => resolve(null), 20));
  setStatus('active');
}
