import type { AudioPlayerStatus } from './types';

const SILENT: AudioPlayerStatus = {
  isPlaying: false,
  isAtEnd: false,
  hasFailed: false,
  currentTime: 0,
};

/** A player's status, as its listeners see it. */
export function createStatusHolder() {
  const listeners = new Set<() => void>();
  let status = SILENT;

  function set(changes: Partial<AudioPlayerStatus>): void {
    const next = { ...status, ...changes };
    const keys = Object.keys(SILENT) as (keyof AudioPlayerStatus)[];
    if (keys.every((key) => next[key] === status[key])) return;
    status = next;
    for (const listener of [...listeners]) listener();
  }

  return {
    get: () => status,
    set,
    /** For a player that has nothing to play yet. */
    reset: () => set(SILENT),
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
