/*
 * Keeps the module in a live export, so importers see each one that is set.
 */
import type { IncomingCall } from './types';

export let incomingCall: IncomingCall | null = null;

const listeners = new Set<() => void>();

export function setIncomingCall(module: IncomingCall | null): void {
  incomingCall = module;
}

export function onIncomingCallAction(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The user answers on the system's screen. */
export function tellIncomingCallAction(): void {
  // Goes over a copy, so a listener added meanwhile waits for the next action.
  for (const listener of [...listeners]) listener();
}
