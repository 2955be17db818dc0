/*
 * Answers the camera and microphone permission questions from the device's own permissions, and
 * reports that no modern barcode scanner is available.
 */
import type { Service } from '../NativeSide';
import { putAside } from '../putAside';

/** It never sees anything: codes are read from pictures in the browser's journeys. */
export const camera: Service = (run) => {
  const { permissions } = run.device;
  return {
    expo: {
      ExpoCamera: {
        isModernBarcodeScannerAvailable: false,
        getCameraPermissionsAsync: () => permissions.read('camera'),
        requestCameraPermissionsAsync: () => permissions.request('camera'),
        getMicrophonePermissionsAsync: () => permissions.read('microphone'),
        requestMicrophonePermissionsAsync: async () => {
          // The microphone's answer waits until the app has been put aside; the camera's request
          // has no such step.
          await putAside(run);
          return permissions.request('microphone');
        },
      },
    },
  };
};
