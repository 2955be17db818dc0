/*
 * Keeps items in a plain map in memory, in place of a system keystore. Each call first rejects
 * with the error that failSecureStore has set, if there is one; protected items then have to pass
 * requireBiometrics. resetSecureStore clears both the map and that error.
 */
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import type { SecureItemPrompt, SecureStore } from './types';

/** What is stored, for tests to inspect; `prompted` items ask the fake device owner. */
export const secureItems = new Map<string, { value: string; prompted: boolean }>();

let failure: Error | null = null;

export const secureStore: SecureStore = {
  get: async (key, protection) => {
    if (failure) throw failure;
    const item = secureItems.get(key);
    if (!item) return null;
    // The stored flag decides, not the argument: an item written with a prompt asks even when it
    // is read without one.
    if (item.prompted) await requireBiometrics(protection);
    return item.value;
  },
  set: async (key, value, protection) => {
    if (failure) throw failure;
    // Asks before the map changes, so a refused check leaves the earlier value.
    if (protection) await requireBiometrics(protection);
    secureItems.set(key, { value, prompted: protection !== undefined });
  },
  setWhileRunning: async (key, value) => {
    if (failure) throw failure;
    secureItems.set(key, { value, prompted: false });
  },
  remove: async (key) => {
    if (failure) throw failure;
    secureItems.delete(key);
  },
};

async function requireBiometrics(protection?: SecureItemPrompt): Promise<void> {
  if (!(await deviceOwner.hasBiometrics())) throw new Error('BIOMETRICS_NOT_ENROLLED');
  const outcome = await deviceOwner.authenticate({ title: protection?.prompt ?? '' });
  if (outcome !== 'authenticated') throw new Error('BIOMETRIC_CHECK_CANCELLED');
}

/** Makes every call reject, as a broken keystore does; null mends it. */
export function failSecureStore(error: Error | null): void {
  failure = error;
}

export function resetSecureStore(): void {
  secureItems.clear();
  failure = null;
}
