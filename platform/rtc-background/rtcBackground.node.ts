/*
 * Lets tests put a module in place, or null for none, and send events to the listeners by hand.
 */
import type { RtcBackground, RtcBackgroundEvent } from './types';

export let rtcBackground: RtcBackground | null = null;

const listeners = new Set<(event: RtcBackgroundEvent) => void>();

export function setRtcBackground(module: RtcBackground | null): void {
  rtcBackground = module;
}

export function onRtcBackgroundEvent(listener: (event: RtcBackgroundEvent) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function tellRtcBackgroundEvent(event: RtcBackgroundEvent): void {
  // Goes over a copy, so listeners added during the round wait for the next event.
  for (const listener of [...listeners]) listener(event);
}
