/*
 * Hands blocking by tag to expo-screen-capture, where captures stay blocked until each tag that
 * prevented them is allowed again.
 */
import {
  addScreenshotListener,
  allowScreenCaptureAsync,
  preventScreenCaptureAsync,
} from 'expo-screen-capture';
import type { ScreenCapture } from './types';

export const screenCapture: ScreenCapture = {
  prevent: preventScreenCaptureAsync,
  allow: allowScreenCaptureAsync,
  onScreenshot: (listener) => {
    const subscription = addScreenshotListener(listener);
    return () => subscription.remove();
  },
};
