import { appState } from './appState';

const FIRST_WAIT_MS = 10_000;
const LONGEST_WAIT_MS = 30_000;

/**
 * Looks again and again for what couldn't be read, or may still change, while the app is in front. A
 * look that rejects has failed: the next one takes longer. Whoever calls has made the first look, makes
 * one at each return to the app if that is needed, and ends it by the given function.
 */
export function lookAgain(look: () => Promise<unknown>): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let failures = 0;
  let isLooking = false;
  let isEnded = false;

  const wait = () => {
    clearTimeout(timer);
    if (isEnded || isLooking || appState.current() !== 'active') return;
    timer = setTimeout(run, Math.min(LONGEST_WAIT_MS, FIRST_WAIT_MS * 2 ** failures));
  };
  const run = async () => {
    isLooking = true;
    try {
      await look();
      failures = 0;
    } catch {
      failures += 1;
    }
    isLooking = false;
    wait();
  };
  const endFollowing = appState.subscribe(() => {
    failures = 0;
    wait();
  });
  wait();
  return () => {
    isEnded = true;
    endFollowing();
    clearTimeout(timer);
  };
}
