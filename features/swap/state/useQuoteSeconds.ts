import { useSyncExternalStore } from 'react';
import { clock } from '@/platform/clock/clock';

/** Whole seconds until a quote runs out. Draws its component anew every second. */
export function useQuoteSeconds(deadline: number | null): number {
  return useSyncExternalStore(everySecond, () =>
    deadline === null ? 0 : Math.max(0, Math.ceil((deadline - clock.now()) / 1000)),
  );
}

function everySecond(onTick: () => void): () => void {
  const timer = setInterval(onTick, 1000);
  return () => clearInterval(timer);
}
