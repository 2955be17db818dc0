import { backendLead } from './backendTime';
import type { Clock } from './types';

let offset = 0;

/** Follows Jest's timers; `advanceClock` moves it without waiting. */
export const clock: Clock = {
  now: () => clock.phoneNow() + backendLead(),
  phoneNow: () => Date.now() + offset,
  monotonicNow: () => performance.now() + offset,
};

export function advanceClock(milliseconds: number): void {
  offset += milliseconds;
}
