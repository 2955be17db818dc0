import { clock } from '@/platform/clock/clock';

const PAUSE_MS = 1000;

/**
 * Keeps the questions of a page apart. It may ask without end: between two of them the user can
 * leave, and no tap that was meant for one lands on the next.
 */
export function createPromptPause() {
  let end = Number.NEGATIVE_INFINITY;
  return {
    /** A question was closed. */
    start: () => {
      end = clock.monotonicNow() + PAUSE_MS;
    },
    /** Runs `show` at once, or when the pause has ended. */
    whenOver: (show: () => void) => {
      const left = end - clock.monotonicNow();
      if (left > 0) setTimeout(show, left);
      else show();
    },
  };
}
