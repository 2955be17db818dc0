import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';
import type { SplashScreen } from './types';

/** A browser has no such picture; there the calls do nothing. */
export const splashScreen: SplashScreen = {
  hold: async () => {
    await preventAutoHideAsync();
  },
  setFade: (duration) => setOptions({ duration, fade: true }),
  hide: () => hideAsync(),
};
