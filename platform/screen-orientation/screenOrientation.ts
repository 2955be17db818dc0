/*
 * Locks the phone's orientation through expo-screen-orientation.
 */
import { lockAsync, OrientationLock } from 'expo-screen-orientation';
import type { ScreenOrientation } from './types';

/**
 * `DEFAULT` ties the screen to no single side, unlike `PORTRAIT_UP`.
 */
const LOCKS = {
  portrait: OrientationLock.PORTRAIT_UP,
  landscape: OrientationLock.LANDSCAPE,
  any: OrientationLock.DEFAULT,
};

export const screenOrientation: ScreenOrientation | null = {
  lock: (orientation) => lockAsync(LOCKS[orientation]),
};
