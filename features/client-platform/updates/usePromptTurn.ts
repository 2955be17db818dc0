import { useEffect, useId, useSyncExternalStore } from 'react';

/** The update dialogs that are asked for, in that order. */
let queue: readonly string[] = [];
const listeners = new Set<() => void>();

/** Screens and the frame around them ask for update dialogs of their own: one shows, the others wait. */
export function usePromptTurn(isWanted: boolean): boolean {
  const id = useId();
  const isFirst = useSyncExternalStore(subscribe, () => queue[0] === id);
  useEffect(() => {
    if (!isWanted) return;
    setQueue([...queue, id]);
    return () => setQueue(queue.filter((other) => other !== id));
  }, [id, isWanted]);
  return isWanted && isFirst;
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function setQueue(next: readonly string[]): void {
  queue = next;
  for (const listener of [...listeners]) listener();
}
