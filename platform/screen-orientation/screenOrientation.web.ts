import type { ScreenOrientation } from './types';

/** A page can't turn the window that it is shown in. */
export const screenOrientation: ScreenOrientation | null = null;
