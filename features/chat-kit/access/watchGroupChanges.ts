import { subscribeGroupData } from '@/im/session/groups/groupRevisions';
import { clock } from '@/platform/clock/clock';

const GAP_MS = 1000;

/** Calls back after changes of the group: at once after a quiet second, and once for a burst of them. */
export function watchGroupChanges(membership: string, onChange: () => void): () => void {
  let lastAt = Number.NEGATIVE_INFINITY;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = subscribeGroupData(membership, () => {
    clearTimeout(timer);
    timer = setTimeout(
      () => {
        lastAt = clock.now();
        onChange();
      },
      Math.max(0, lastAt + GAP_MS - clock.now()),
    );
  });
  return () => {
    stop();
    clearTimeout(timer);
  };
}
