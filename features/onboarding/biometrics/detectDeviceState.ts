import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import type { BiometricKind } from '@/platform/device-owner/types';

export type BiometricDeviceState =
  { kind: 'no-hardware' } | { kind: 'not-enrolled' | 'ready'; primary: BiometricKind };

/** A device that has both is described by its face recognition; one that names none, as a fingerprint. */
export async function detectDeviceState(): Promise<BiometricDeviceState> {
  const kinds = await deviceOwner.biometricKinds();
  if (!kinds) return { kind: 'no-hardware' };
  return {
    kind: (await deviceOwner.hasBiometrics()) ? 'ready' : 'not-enrolled',
    primary: kinds.includes('face') ? 'face' : 'fingerprint',
  };
}
