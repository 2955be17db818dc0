import { requireOptionalNativeModule } from 'expo';
import type { DeviceDiagnostics } from './types';

/** Null in builds without the module. */
export const deviceDiagnostics =
  requireOptionalNativeModule<DeviceDiagnostics>('ZantDeviceDiagnostics');
