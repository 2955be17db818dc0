/*
 * Starts without a module and lets the setter replace what importers see.
 */
import type { DeviceTrust } from './types';

export let deviceTrust: DeviceTrust | null = null;

export function setDeviceTrust(module: DeviceTrust | null): void {
  deviceTrust = module;
}
