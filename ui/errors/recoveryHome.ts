let isRequested = false;
const listeners = new Set<() => void>();

/** Asks for the home screen from a place that has no navigation; done once navigation is ready. */
export function requestRecoveryHome(): void {
  change(true);
}

export function clearRecoveryHomeRequest(): void {
  change(false);
}

export function isRecoveryHomeRequested(): boolean {
  return isRequested;
}

export function subscribeRecoveryHome(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function change(next: boolean): void {
  isRequested = next;
  for (const listener of listeners) listener();
}
