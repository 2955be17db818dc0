/** Tells each of its listeners, in the order in which they came. */
export function createSignal<News extends readonly unknown[] = []>() {
  const listeners = new Set<(...news: News) => void>();
  return {
    subscribe(listener: (...news: News) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    emit(...news: News): void {
      for (const listener of [...listeners]) listener(...news);
    },
  };
}
