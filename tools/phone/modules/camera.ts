import type { Service } from '../NativeSide';

/** It never sees anything: codes are read from pictures in the browser's journeys. */
export const camera: Service = ({ device: { permissions } }) => ({
  expo: {
    ExpoCamera: {
      isModernBarcodeScannerAvailable: false,
      getCameraPermissionsAsync: () => permissions.read('camera'),
      requestCameraPermissionsAsync: () => permissions.request('camera'),
      getMicrophonePermissionsAsync: () => permissions.read('microphone'),
      requestMicrophonePermissionsAsync: () => permissions.request('microphone'),
    },
  },
});
