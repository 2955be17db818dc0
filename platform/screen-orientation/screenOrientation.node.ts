/*
 * Records the orientations asked for, and lets a test make the requests fail.
 */
import type { ScreenOrientation } from './types';

/** What was asked for, the oldest first. */
export const orientationLocks: string[] = [];

let failure: Error | null = null;

export const screenOrientation: ScreenOrientation | null = {
  lock: async (orientation) => {
    // Recorded before the failure, so refused requests are listed too.
    orientationLocks.push(orientation);
    if (failure) throw failure;
  },
};

export function failOrientationLocks(error: Error | null): void {
  failure = error;
}
