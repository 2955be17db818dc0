import { clock } from '@/platform/clock/clock';
import { subscribeGroupData } from './groupRevisions';

const GAP_MS = 1000;

/**
 * Calls back after changes of the group: at once after a quiet second, and once for a burst of them. Who gives
 * false has read nothing, and needn't wait the next time.
 */
export function watchGroupChanges(membershipScope: string, onChange: () => unknown): () => void {
  let lastAt = Number.NEGATIVE_INFINITY;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = subscribeGroupData(membershipScope, () => {
    clearTimeout(timer);
    timer = setTimeout(
      () => {
        const now = clock.now();
        if (onChange() !== false) lastAt = now;
      },
      Math.max(0, lastAt + GAP_MS - clock.now()),
    );
  });
  return () => {
    stop();
    clearTimeout(timer);
  };
}
