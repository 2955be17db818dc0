/*
 * Derives a stable id for this installation from the device's public key and the installation
 * time, and adds a short description of the phone.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { appInfo } from '@/platform/app-info/appInfo';
import { readInstallationTime } from '@/platform/app-info/readInstallationTime';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';

/**
 * Goes into the hash, so changing it would give each installation a new id and leave challenges
 * for the old one unusable.
 */
const DEVICE_ID_SCOPE = 'zanthorel:marudo:device-risk:v1:';

export interface DeviceRiskIdentity {
  deviceId: string;
  scope: 'app-install';
  version: 1;
  model: string;
  os: 'android';
  osVersion: string;
  isPhysicalDevice: boolean;
}

/** Names this installation to the mining service: another one, or another device key, is another device. */
export async function getDeviceRiskIdentity(): Promise<DeviceRiskIdentity> {
  const [{ publicKey }, installedAt] = await Promise.all([
    getDeviceIdentity(),
    readInstallationTime(),
  ]);
  // The ISO form is in UTC, so the phone's time zone doesn't alter the id.
  const name = `${DEVICE_ID_SCOPE}${publicKey}:${installedAt.toISOString()}`;
  return {
    deviceId: `app-v1-${hashText(name)}`,
    scope: 'app-install',
    version: 1,
    model: appInfo.deviceModel.slice(0, 80),
    os: 'android',
    osVersion: appInfo.osVersion.slice(0, 40),
    isPhysicalDevice: appInfo.isPhysicalDevice,
  };
}

/** SHA-256 in lower-case hex. */
export function hashText(text: string): string {
  return bytesToHex(sha256(utf8ToBytes(text)));
}
