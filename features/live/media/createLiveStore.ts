import { createSignal } from '@/platform/signal/createSignal';

/** One record that views read: the same one until the next write. */
export function createLiveStore<State>(start: State) {
  const changed = createSignal();
  let state = start;
  return {
    get: (): State => state,
    subscribe: changed.subscribe,
    set(next: State): void {
      state = next;
      changed.emit();
    },
  };
}
