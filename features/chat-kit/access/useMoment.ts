import { useEffect, useEffectEvent } from 'react';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { runAt } from '@/platform/clock/runAt';

/** Calls back once the moment has come; if that was while the app was away, when it returns. */
export function useMoment(at: number | undefined, onReached: () => void): void {
  const isActive = useIsAppActive();
  const act = useEffectEvent(onReached);
  useEffect(
    () => (at === undefined || !isActive ? undefined : runAt(at, () => act())),
    [at, isActive],
  );
}
