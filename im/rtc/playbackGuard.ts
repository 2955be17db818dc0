import { useSyncExternalStore } from 'react';
import { getNativeImMediaLeaseKind, subscribeNativeImMediaLease } from './mediaLease';

/** Rises whenever the device lease is taken or given back. */
let revision = 0;

// Before any view hears of the change.
subscribeNativeImMediaLease(() => {
  revision += 1;
});

/** Nobody calls, records or is in a live room. */
export function isNativeImPlaybackAvailable(): boolean {
  return getNativeImMediaLeaseKind() === null;
}

/**
 * Taken before a wait, asked after it: whether playback has been available all the time. A lease that came
 * and went in between has stopped whatever was about to play.
 */
export function captureNativeImPlaybackScope(): () => boolean {
  const captured = revision;
  const wasAvailable = isNativeImPlaybackAvailable();
  return () => wasAvailable && revision === captured && isNativeImPlaybackAvailable();
}

export function useNativeImPlaybackAvailability(): boolean {
  return useSyncExternalStore(subscribeNativeImMediaLease, isNativeImPlaybackAvailable);
}
