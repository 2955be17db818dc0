import type { Service } from '../NativeSide';

/** A package that runs the code it came with. */
export const updates: Service = () => ({
  expo: {
    ExpoUpdates: {
      isEnabled: false,
      isUsingEmbeddedAssets: true,
      isEmergencyLaunch: false,
      emergencyLaunchReason: null,
      isEmbeddedLaunch: true,
      launchDuration: null,
      runtimeVersion: '1.0.0',
      checkAutomatically: 'NEVER',
      channel: '',
      shouldDeferToNativeForAPIMethodAvailabilityInDevelopment: false,
      updateId: undefined,
      commitTime: undefined,
      manifestString: undefined,
      localAssets: undefined,
      initialContext: {
        isStartupProcedureRunning: false,
        isUpdateAvailable: false,
        isUpdatePending: false,
        isChecking: false,
        isDownloading: false,
        isRestarting: false,
        restartCount: 0,
        sequenceNumber: 0,
        downloadProgress: 0,
      },
    },
  },
});
