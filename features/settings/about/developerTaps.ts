const DEVELOPER_TAP_WINDOW_MS = 2000;
const DEVELOPER_TAP_TARGET = 5;

export interface DeveloperTaps {
  count: number;
  /** In milliseconds since the epoch; 0 before the first one. */
  lastTime: number;
}

export const NO_TAPS: DeveloperTaps = { count: 0, lastTime: 0 };

/** Five taps in quick succession ask for the developer options. */
export function addDeveloperTap(taps: DeveloperTaps, now: number) {
  const isQuick = now - taps.lastTime <= DEVELOPER_TAP_WINDOW_MS;
  const count = isQuick ? taps.count + 1 : 1;
  const isComplete = count >= DEVELOPER_TAP_TARGET;
  return { taps: { count: isComplete ? 0 : count, lastTime: now }, isComplete };
}
