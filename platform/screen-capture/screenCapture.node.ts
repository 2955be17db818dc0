import type { ScreenCapture } from './types';

const listeners = new Set<() => void>();

/** The screen can be captured only while no tag holds it. */
export const captureTags = new Set<string>();

export const screenCapture: ScreenCapture = {
  prevent: async (tag) => {
    captureTags.add(tag);
  },
  allow: async (tag) => {
    captureTags.delete(tag);
  },
  onScreenshot: (listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

export function takeScreenshot(): void {
  for (const listener of [...listeners]) listener();
}
