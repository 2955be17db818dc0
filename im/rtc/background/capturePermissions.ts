import { duringOwnPrompt } from '@/platform/app-state/appState';
import { cameraPermission } from '@/platform/camera/cameraPermission';
import { microphonePermission } from '@/platform/microphone/microphonePermission';
import type { PermissionState } from '@/platform/permission/types';

interface MediaCapturePermissions {
  camera: PermissionState['status'];
  microphone: PermissionState['status'];
}

async function getMediaCapturePermissions(): Promise<MediaCapturePermissions> {
  const [camera, microphone] = await Promise.all([
    cameraPermission.read(),
    microphonePermission.read(),
  ]);
  return { camera: camera.status, microphone: microphone.status };
}

/**
 * Asks for what is wanted and not yet granted, one question after the other. They take the app out of
 * the front, which must not end the call that they are asked for.
 */
export async function requestMediaCapturePermissions({
  microphone = true,
  camera = false,
}: {
  microphone?: boolean;
  camera?: boolean;
}): Promise<MediaCapturePermissions> {
  const state = await getMediaCapturePermissions();
  if (microphone && state.microphone !== 'granted') {
    state.microphone = (await duringOwnPrompt(() => microphonePermission.request())).status;
  }
  if (camera && state.camera !== 'granted') {
    state.camera = (await duringOwnPrompt(() => cameraPermission.request())).status;
  }
  return state;
}
