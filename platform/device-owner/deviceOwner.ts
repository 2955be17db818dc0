/*
 * Asks the phone through expo-local-authentication what it can check about its owner, and shows
 * the prompts. Both prompts run inside duringOwnPrompt, while questions about hardware and
 * enrolment go straight to the library. A prompt in authenticate that didn't succeed is followed
 * by a look at the enrolled level, which tells a refusal from a phone with nothing to check
 * against.
 */
import {
  AuthenticationType,
  authenticateAsync,
  getEnrolledLevelAsync,
  hasHardwareAsync,
  SecurityLevel,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';
import { duringOwnPrompt } from '@/platform/app-state/appState';
import type { BiometricKind, DeviceOwner, DeviceOwnerOutcome, DeviceOwnerPrompt } from './types';

/**
 * The order here is the order of the result: a phone with both gives face first, however the
 * library lists them.
 */
const KINDS: readonly [AuthenticationType, BiometricKind][] = [
  [AuthenticationType.FACIAL_RECOGNITION, 'face'],
  [AuthenticationType.FINGERPRINT, 'fingerprint'],
];

export const deviceOwner: DeviceOwner = {
  biometricKinds: async () => {
    // Null means no hardware. Hardware of a kind that KINDS doesn't name gives an empty list
    // instead.
    if (!(await hasHardwareAsync())) return null;
    const types = await supportedAuthenticationTypesAsync();
    return KINDS.filter(([type]) => types.includes(type)).map(([, kind]) => kind);
  },
  verifyBiometrics: async ({ title, cancelLabel }) => {
    const result = await duringOwnPrompt(() =>
      authenticateAsync({
        promptMessage: title,
        disableDeviceFallback: true,
        biometricsSecurityLevel: 'strong',
        ...(cancelLabel && { cancelLabel }),
      }),
    );
    return result.success;
  },
  // Weaker sensors unlock the screen but can't guard a stored item.
  hasBiometrics: async () => (await getEnrolledLevelAsync()) === SecurityLevel.BIOMETRIC_STRONG,
  hasOwnerCheck: async () => (await getEnrolledLevelAsync()) !== SecurityLevel.NONE,
  authenticate,
};

/** Callers drop their lock when no check exists, so only a definite answer may say so. */
async function authenticate(prompt: DeviceOwnerPrompt): Promise<DeviceOwnerOutcome> {
  try {
    const result = await duringOwnPrompt(() =>
      authenticateAsync({
        ...(prompt.title && { promptMessage: prompt.title }),
        ...(prompt.cancelLabel && { cancelLabel: prompt.cancelLabel }),
        ...(prompt.fallbackLabel && { fallbackLabel: prompt.fallbackLabel }),
      }),
    );
    if (result.success) return 'authenticated';
    // A refusal and a missing enrolment both arrive without success, so the enrolled level
    // decides. The await keeps a failure of this question inside the try, where it becomes
    // "cancelled".
    return (await deviceOwner.hasOwnerCheck()) ? 'cancelled' : 'not-enrolled';
  } catch {
    return 'cancelled';
  }
}
