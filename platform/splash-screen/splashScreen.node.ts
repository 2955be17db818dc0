/*
 * Tracks in one flag whether the splash screen would be showing.
 */
import type { SplashScreen } from './types';

let isUp = true;

export const splashScreen: SplashScreen = {
  hold: async () => {
    isUp = true;
  },
  setFade: () => {},
  hide: async () => {
    isUp = false;
  },
};

export const isSplashScreenUp = (): boolean => isUp;
