import { useT } from '@/ui/i18n/t';
import { useRootToast } from '@/ui/toast/useAppToast';
import type { Obstacle } from './obstacles';

const SHOWN_MS = 4000;

/** Gives what runs an action, or says why it can't. */
export function useUnlessHindered(obstacle: Obstacle | null): (action: () => void) => void {
  const t = useT();
  const { showToast } = useRootToast();
  return (action) => {
    if (obstacle) showToast(t(obstacle.key, obstacle.values), { duration: SHOWN_MS });
    else action();
  };
}
