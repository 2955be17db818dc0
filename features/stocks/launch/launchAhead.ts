import { clock } from '@/platform/clock/clock';
import type { PelvastraLaunchResult, ReadyLaunch } from './types';

const LIFETIME_MS = 60_000;

/**
 * Asks for a launch before the user wants it. Whoever takes the answer becomes its scope; null when
 * there is none of use.
 */
export function launchAhead(
  launch: (requireCurrent: () => void) => Promise<PelvastraLaunchResult>,
  requireCurrent: () => void,
): (requireTaker: () => void) => Promise<ReadyLaunch | null> {
  const startedAt = clock.monotonicNow();
  let requireScope = requireCurrent;
  const answer = launch(() => requireScope()).catch(() => null);
  return async (requireTaker) => {
    requireScope = requireTaker;
    const result = await answer;
    const isFresh = clock.monotonicNow() - startedAt < LIFETIME_MS;
    return result?.status === 'ready' && isFresh ? result : null;
  };
}
