/*
 * Passes the question and the subscription on to React Native, and wraps the subscription in a
 * function that ends it.
 */
import { AccessibilityInfo } from 'react-native';
import type { ReducedMotion } from './types';

/** The system's wish for fewer animations. */
export const reducedMotion: ReducedMotion = {
  isEnabled: () => AccessibilityInfo.isReduceMotionEnabled(),
  onChange: (listener) => {
    const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
    return () => subscription.remove();
  },
};
