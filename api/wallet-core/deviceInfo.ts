import { appInfo } from '@/platform/app-info/appInfo';
import { deviceDiagnostics } from '@/platform/native-modules/deviceDiagnostics';

/** What the server learns of the device at its sign-in. */
export interface DeviceInfo {
  platform: 'android';
  appVersion: string;
  locale: string;
  osVersion?: string;
  deviceModel?: string;
  brand?: string;
  manufacturer?: string;
}

export function getDeviceInfo(): DeviceInfo {
  const { version, nativeVersion, locale, osName, osVersion, deviceModel, brand, manufacturer } =
    appInfo;
  const common = {
    platform: 'android',
    appVersion: version || nativeVersion || '',
    locale,
  } as const;
  // With the diagnostics module these details travel in encrypted reports only.
  if (deviceDiagnostics) return common;
  return {
    ...common,
    osVersion: `${osName} ${osVersion}`.trim(),
    deviceModel,
    brand,
    manufacturer,
  };
}
