import type { BiometricKind, DeviceOwner, DeviceOwnerOutcome, DeviceOwnerPrompt } from './types';

interface FakeOwner {
  kinds: BiometricKind[] | null;
  /** A fingerprint or face is enrolled. */
  biometrics: boolean;
  screenLock: boolean;
  /** What the user does with the next prompts. */
  answer: 'authenticated' | 'cancelled';
}

const initial: FakeOwner = {
  kinds: ['fingerprint'],
  biometrics: true,
  screenLock: true,
  answer: 'authenticated',
};
const owner: FakeOwner = { ...initial };

/** Every prompt that was shown, the oldest first. */
export const ownerPrompts: DeviceOwnerPrompt[] = [];

export const deviceOwner: DeviceOwner = {
  biometricKinds: async () => owner.kinds,
  verifyBiometrics: async (prompt) => {
    ownerPrompts.push(prompt);
    return owner.biometrics && owner.answer === 'authenticated';
  },
  hasBiometrics: async () => owner.biometrics,
  hasOwnerCheck: async () => owner.biometrics || owner.screenLock,
  authenticate: async (prompt): Promise<DeviceOwnerOutcome> => {
    if (!owner.biometrics && !owner.screenLock) return 'not-enrolled';
    ownerPrompts.push(prompt);
    return owner.answer;
  },
};

export function setDeviceOwner(changes: Partial<FakeOwner>): void {
  Object.assign(owner, changes);
}

export function resetDeviceOwner(): void {
  Object.assign(owner, initial);
  ownerPrompts.length = 0;
}
