import type { Service } from '../NativeSide';

const ignore = () => undefined;

/** The start picture covers the app until it says that it is ready. */
export const splashScreen: Service = (run) => ({
  expo: {
    ExpoSplashScreen: {
      preventAutoHideAsync: () => true,
      internalPreventAutoHideAsync: () => true,
      internalMaybeHideAsync: () => true,
      setOptions: ignore,
      hide: () => run.uncover(),
      hideAsync: () => run.uncover(),
    },
  },
});
