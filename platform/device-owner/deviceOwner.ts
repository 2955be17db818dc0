import { authenticateAsync, getEnrolledLevelAsync, SecurityLevel } from 'expo-local-authentication';
import type { DeviceOwner, DeviceOwnerOutcome, DeviceOwnerPrompt } from './types';

export const deviceOwner: DeviceOwner = {
  // Weaker sensors unlock the screen but can't guard a stored item.
  hasBiometrics: async () => (await getEnrolledLevelAsync()) === SecurityLevel.BIOMETRIC_STRONG,
  hasOwnerCheck: async () => (await getEnrolledLevelAsync()) !== SecurityLevel.NONE,
  authenticate,
};

/** Callers drop their lock when no check exists, so only a definite answer may say so. */
async function authenticate(prompt: DeviceOwnerPrompt): Promise<DeviceOwnerOutcome> {
  try {
    const result = await authenticateAsync({
      ...(prompt.title && { promptMessage: prompt.title }),
      ...(prompt.cancelLabel && { cancelLabel: prompt.cancelLabel }),
      ...(prompt.fallbackLabel && { fallbackLabel: prompt.fallbackLabel }),
    });
    if (result.success) return 'authenticated';
    return (await deviceOwner.hasOwnerCheck()) ? 'cancelled' : 'not-enrolled';
  } catch {
    return 'cancelled';
  }
}
