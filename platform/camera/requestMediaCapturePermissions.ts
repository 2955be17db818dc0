import { microphonePermission } from '@/platform/microphone/microphonePermission';
import type { PermissionState } from '@/platform/permission/types';
import { cameraPermission } from './cameraPermission';

export interface MediaCapturePermissions {
  camera: PermissionState['status'];
  microphone: PermissionState['status'];
}

async function readMediaCapturePermissions(): Promise<MediaCapturePermissions> {
  const [camera, microphone] = await Promise.all([
    cameraPermission.read(),
    microphonePermission.read(),
  ]);
  return { camera: camera.status, microphone: microphone.status };
}

/** Asks for what is wanted and not yet granted, one question after the other. */
export async function requestMediaCapturePermissions({
  microphone = true,
  camera = false,
}: {
  microphone?: boolean;
  camera?: boolean;
}): Promise<MediaCapturePermissions> {
  const state = await readMediaCapturePermissions();
  if (microphone && state.microphone !== 'granted') {
    state.microphone = (await microphonePermission.request()).status;
  }
  if (camera && state.camera !== 'granted') {
    state.camera = (await cameraPermission.request()).status;
  }
  return state;
}
