import { clock } from './clock';

/** Some engines run a timer at once that is set to more than this. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** Runs `action` once the clock shows `time`, however far that is; gives a function that calls it off. */
export function runAt(time: number, action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    const left = time - clock.now();
    timer =
      left > LONGEST_TIMER_MS
        ? setTimeout(wait, LONGEST_TIMER_MS)
        : setTimeout(action, Math.max(0, left));
  };
  wait();
  return () => clearTimeout(timer);
}
