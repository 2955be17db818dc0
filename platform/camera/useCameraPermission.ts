import { usePermission } from '@/platform/permission/usePermission';
import { cameraPermission } from './cameraPermission';

export const useCameraPermission = () => usePermission(cameraPermission);
