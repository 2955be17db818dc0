import { Camera } from 'expo-camera';
import type { Permission } from '@/platform/permission/types';

export const cameraPermission: Permission = {
  read: () => Camera.getCameraPermissionsAsync(),
  request: () => Camera.requestCameraPermissionsAsync(),
};
