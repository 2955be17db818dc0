export interface DeviceOwnerPrompt {
  title: string;
  cancelLabel?: string;
  /** Offers the device's own passcode when biometrics fail. */
  fallbackLabel?: string;
}

export type DeviceOwnerOutcome = 'authenticated' | 'cancelled' | 'not-enrolled';

export interface DeviceOwner {
  /** A fingerprint or face is enrolled, so biometric items can be written. */
  hasBiometrics(): Promise<boolean>;
  /** Any owner check exists: biometrics or a screen lock. */
  hasOwnerCheck(): Promise<boolean>;
  /** Asks for biometrics or the screen lock. */
  authenticate(prompt: DeviceOwnerPrompt): Promise<DeviceOwnerOutcome>;
}
