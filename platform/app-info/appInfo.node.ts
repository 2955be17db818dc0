/*
 * Holds made-up facts of the app and the device that tests can alter and then put back.
 */
import type { AppInfo } from './types';

const initial: AppInfo = {
  applicationId: 'com.tovak515.zantwallet',
  name: 'Zanthorel',
  version: '2.6.0',
  nativeVersion: '2.6.0',
  versionCode: '1',
  updateChannel: null,
  isPushConfigured: true,
  pushProjectId: 'project',
  configuredChannel: null,
  linkScheme: 'zant-wallet',
  osName: 'Android',
  osVersion: '15',
  deviceModel: 'Test phone',
  brand: 'Test',
  manufacturer: 'Test',
  locale: 'en-US',
  timeZone: 'UTC',
  androidApiLevel: 35,
  isPhysicalDevice: true,
  totalMemory: 8 * 1024 ** 3,
  cpuArchitectures: ['arm64-v8a'],
};

/**
 * A copy, so that `initial` keeps the values that the reset needs.
 */
export const appInfo: AppInfo = { ...initial };

export function setAppInfo(changes: Partial<AppInfo>): void {
  // Changes the one object in place, so whoever imported it sees the new values.
  Object.assign(appInfo, changes);
}

export function resetAppInfo(): void {
  Object.assign(appInfo, initial);
}
