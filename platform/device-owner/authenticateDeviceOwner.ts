import { deviceOwner } from './deviceOwner';

interface DeviceOwnerRequest {
  promptMessage: string;
  cancelLabel: string;
  fallbackLabel: string;
}

interface DeviceOwnerResult {
  /** "unavailable": the device has neither biometrics nor a screen lock. */
  kind: 'authenticated' | 'cancelled' | 'unavailable';
}

/** Asks for biometrics or the device's own passcode. Never rejects. */
export async function authenticateDeviceOwner(
  request: DeviceOwnerRequest,
): Promise<DeviceOwnerResult> {
  const { promptMessage: title, cancelLabel, fallbackLabel } = request;
  try {
    const outcome = await deviceOwner.authenticate({ title, cancelLabel, fallbackLabel });
    return { kind: outcome === 'not-enrolled' ? 'unavailable' : outcome };
  } catch {
    // Callers open their lock when no check exists, so a mere failure must not say so.
    return { kind: 'cancelled' };
  }
}
