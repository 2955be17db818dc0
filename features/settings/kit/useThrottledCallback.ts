import { useRef } from 'react';
import { clock } from '@/platform/clock/clock';

/** Runs the action unless it ran less than the interval ago; such a call is dropped for good. */
export function useThrottledCallback(action: () => void, intervalMs: number): () => void {
  const lastRunAt = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    const now = clock.monotonicNow();
    if (now - lastRunAt.current < intervalMs) return;
    lastRunAt.current = now;
    action();
  };
}
