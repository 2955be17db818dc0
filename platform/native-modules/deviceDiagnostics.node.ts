/*
 * Holds a replaceable module; importers see changes through the live export.
 */
import type { DeviceDiagnostics } from './types';

export let deviceDiagnostics: DeviceDiagnostics | null = null;

export function setDeviceDiagnostics(module: DeviceDiagnostics | null): void {
  deviceDiagnostics = module;
}
