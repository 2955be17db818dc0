import { appState } from '../app-state/appState';
import { clock } from './clock';

/** The clock may be put right while a timer runs, and a sleep of the phone go unnoticed. */
const LONGEST_TIMER_MS = 10_000;

/** Runs `action` once the clock shows `time`, however far that is; gives a function that calls it off. */
export function runAt(time: number, action: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  let isOver = false;
  const wait = () => {
    clearTimeout(timer);
    // Whoever else hears that the app leaves or returns may just have called it off.
    if (isOver) return;
    const left = Math.max(0, time - clock.now());
    timer = setTimeout(look, Math.min(left, LONGEST_TIMER_MS));
  };
  const look = () => {
    // The clock may have been put back meanwhile.
    if (clock.now() < time) return wait();
    end();
    action();
  };
  // Timers stand still while the phone sleeps.
  const endFollowing = appState.subscribe(wait);
  const end = () => {
    isOver = true;
    clearTimeout(timer);
    endFollowing();
  };
  wait();
  return end;
}
