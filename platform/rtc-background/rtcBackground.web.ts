import type { RtcBackground } from './types';

/** A browser lets its pages run on. */
export const rtcBackground: RtcBackground | null = null;

export const onRtcBackgroundEvent = (): (() => void) => () => {};
