/*
 * Answers for fingerprint checks from the device: a non-null finger counts as enrolled, and an
 * owner who declines gives a result with user_cancel instead of a thrown error.
 */
import type { Service } from '../NativeSide';

const STRONG = 3;
const FINGERPRINT = 1;

/** The system's question for a finger. */
export const deviceOwner: Service = ({ device, askOwner }) => ({
  expo: {
    ExpoLocalAuthentication: {
      hasHardwareAsync: () => true,
      isEnrolledAsync: () => device.finger !== null,
      getEnrolledLevelAsync: () => (device.finger === null ? 0 : STRONG),
      supportedAuthenticationTypesAsync: () => [FINGERPRINT],
      authenticateAsync: async () =>
        (await askOwner()) ? { success: true } : { success: false, error: 'user_cancel' },
    },
  },
});
