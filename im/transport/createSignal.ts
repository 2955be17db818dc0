/** Tells each of its listeners, in the order in which they came. */
export function createSignal<Event = void>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    subscribe(listener: (event: Event) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    emit(event: Event): void {
      for (const listener of [...listeners]) listener(event);
    },
  };
}
