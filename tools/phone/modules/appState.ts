import type { Service } from '../NativeSide';

/** Whether the app is in front. */
export const appState: Service = (run) => ({
  turbo: {
    AppState: {
      getConstants: () => ({ initialAppState: run.status }),
      getCurrentAppState: (done: (state: object) => void) => done({ app_state: run.status }),
    },
    // The back key where the app has no use for it.
    DeviceEventManager: { invokeDefaultBackPressHandler: () => run.setStatus('background') },
  },
});
