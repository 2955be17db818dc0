/*
 * Holds the one failure on offer in a module variable and tells listeners when it is set or
 * cleared, so that code outside React can open the dialog and a component can follow it.
 */
import type { RecoverableFailure } from './recoverableError';

let shown: RecoverableFailure | null = null;
const listeners = new Set<() => void>();

/** The first failure stays until it is dismissed; later ones are not queued. */
export function openRecoveryDialog(failure: RecoverableFailure): void {
  if (shown) return;
  // Set before the listeners run, as they read it back through getRecoveryDialog.
  shown = failure;
  notify();
}

export function dismissRecoveryDialog(): void {
  shown = null;
  notify();
}

export function getRecoveryDialog(): RecoverableFailure | null {
  return shown;
}

export function subscribeRecoveryDialog(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function notify(): void {
  for (const listener of listeners) listener();
}
