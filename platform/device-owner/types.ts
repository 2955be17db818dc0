export interface DeviceOwnerPrompt {
  title: string;
  cancelLabel?: string;
  /** Offers the device's own passcode when biometrics fail. */
  fallbackLabel?: string;
}

export type DeviceOwnerOutcome = 'authenticated' | 'cancelled' | 'not-enrolled';

export type BiometricKind = 'face' | 'fingerprint';

export interface DeviceOwner {
  /** What the device could check, whether or not anything is enrolled; nothing without hardware. */
  biometricKinds(): Promise<BiometricKind[] | null>;
  /** Asks for biometrics alone: the device's passcode does not do. */
  verifyBiometrics(prompt: DeviceOwnerPrompt): Promise<boolean>;
  /** A fingerprint or face is enrolled, so biometric items can be written. */
  hasBiometrics(): Promise<boolean>;
  /** Any owner check exists: biometrics or a screen lock. */
  hasOwnerCheck(): Promise<boolean>;
  /** Asks for biometrics or the screen lock. */
  authenticate(prompt: DeviceOwnerPrompt): Promise<DeviceOwnerOutcome>;
}
