/*
 * Gathers what the Expo libraries tell of the app and the device into one object. Apart from the
 * two getters, the values are read once, when the module loads. Where a library has no answer, a
 * field keeps the null or falls back to "" or an empty list.
 */
import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { getCalendars, getLocales } from 'expo-localization';
import * as Updates from 'expo-updates';
import type { AppInfo } from './types';

/**
 * Push counts as configured unless the flag is exactly `false`, so a missing flag gives true. The
 * scheme may be one string or a list: `['a', 'b']` gives "a", and none gives "".
 */
export const appInfo: AppInfo = {
  applicationId: Application.applicationId,
  name: Application.applicationName,
  version: Constants.expoConfig?.version ?? '',
  nativeVersion: Application.nativeApplicationVersion,
  versionCode: Application.nativeBuildVersion,
  updateChannel: Updates.channel,
  isPushConfigured: Constants.expoConfig?.extra?.androidPushEnabled !== false,
  pushProjectId:
    Constants.easConfig?.projectId ?? Constants.expoConfig?.extra?.eas?.projectId ?? null,
  configuredChannel: Constants.expoConfig?.extra?.updateChannel ?? null,
  linkScheme: [Constants.expoConfig?.scheme].flat()[0] ?? '',
  osName: Device.osName ?? '',
  osVersion: Device.osVersion ?? '',
  deviceModel: Device.modelName ?? '',
  brand: Device.brand ?? '',
  manufacturer: Device.manufacturer ?? '',
  // Read at each use: the user can change both while the app runs.
  get locale() {
    return getLocales()[0]?.languageTag ?? '';
  },
  get timeZone() {
    return getCalendars()[0]?.timeZone ?? '';
  },
  androidApiLevel: Device.platformApiLevel,
  isPhysicalDevice: Device.isDevice,
  totalMemory: Device.totalMemory,
  cpuArchitectures: Device.supportedCpuArchitectures ?? [],
};
