import type { ScreenCapture } from './types';

/** A page can neither block captures nor notice them. */
export const screenCapture: ScreenCapture = {
  prevent: async () => {},
  allow: async () => {},
  onScreenshot: () => () => {},
};
