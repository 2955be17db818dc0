import { duringOwnPrompt } from '@/platform/app-state/appState';
import { setAppStatus } from '@/platform/app-state/appState.node';
import type { BiometricKind, DeviceOwner, DeviceOwnerOutcome, DeviceOwnerPrompt } from './types';

interface FakeOwner {
  kinds: BiometricKind[] | null;
  /** A fingerprint or face is enrolled. */
  biometrics: boolean;
  screenLock: boolean;
  /** What the user does with the next prompts. */
  answer: 'authenticated' | 'cancelled';
  /** Some phones take the app out of "active" while they ask, and a moment longer. */
  promptHidesApp: boolean;
}

const initial: FakeOwner = {
  kinds: ['fingerprint'],
  biometrics: true,
  screenLock: true,
  answer: 'authenticated',
  promptHidesApp: false,
};
const owner: FakeOwner = { ...initial };

/** Every prompt that was shown, the oldest first. */
export const ownerPrompts: DeviceOwnerPrompt[] = [];

export const deviceOwner: DeviceOwner = {
  biometricKinds: async () => owner.kinds,
  verifyBiometrics: async (prompt) => {
    await ask(prompt);
    return owner.biometrics && owner.answer === 'authenticated';
  },
  hasBiometrics: async () => owner.biometrics,
  hasOwnerCheck: async () => owner.biometrics || owner.screenLock,
  authenticate: async (prompt): Promise<DeviceOwnerOutcome> => {
    if (!owner.biometrics && !owner.screenLock) return 'not-enrolled';
    await ask(prompt);
    return owner.answer;
  },
};

async function ask(prompt: DeviceOwnerPrompt): Promise<void> {
  ownerPrompts.push(prompt);
  if (!owner.promptHidesApp) return;
  await duringOwnPrompt(async () => setAppStatus('background'));
  setTimeout(() => setAppStatus('active'));
}

export function setDeviceOwner(changes: Partial<FakeOwner>): void {
  Object.assign(owner, changes);
}

export function resetDeviceOwner(): void {
  Object.assign(owner, initial);
  ownerPrompts.length = 0;
}
