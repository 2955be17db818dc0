/*
 * Reads and requests through the camera library, which covers the microphone too.
 */
import { Camera } from 'expo-camera';
import type { Permission } from '@/platform/permission/types';

export const microphonePermission: Permission = {
  read: () => Camera.getMicrophonePermissionsAsync(),
  request: () => Camera.requestMicrophonePermissionsAsync(),
};
