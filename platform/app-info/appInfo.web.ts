/*
 * Fills the app's facts from the Expo configuration and from the browser's own language and time
 * zone, with fixed values for the rest.
 */
import Constants from 'expo-constants';
import type { AppInfo } from './types';

/**
 * Serves as `version` and `nativeVersion` alike, so the two can't differ here.
 */
const version = Constants.expoConfig?.version ?? '';

/** The browser build stands in for an Android phone. */
export const appInfo: AppInfo = {
  applicationId: null,
  name: null,
  version,
  nativeVersion: version,
  versionCode: null,
  updateChannel: null,
  isPushConfigured: true,
  pushProjectId: 'browser',
  configuredChannel: Constants.expoConfig?.extra?.updateChannel ?? null,
  linkScheme: [Constants.expoConfig?.scheme].flat()[0] ?? '',
  osName: 'Android',
  osVersion: '',
  deviceModel: 'Browser',
  brand: '',
  manufacturer: '',
  get locale() {
    return navigator.language;
  },
  get timeZone() {
    return Intl.DateTimeFormat().resolvedOptions().timeZone;
  },
  androidApiLevel: null,
  isPhysicalDevice: false,
  totalMemory: null,
  cpuArchitectures: [],
};
