/*
 * Encrypts values with AES-GCM under one master key before writeItem gets them, and decrypts what
 * readItem gives back. The key is loaded at first use and shared by later calls. For prompted
 * items the device owner is asked before any of this work begins.
 */
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import { deleteItem, loadMasterKey, readItem, writeItem } from './browserItems';
import type { SecureItemPrompt, SecureStore } from './types';

let masterKey: Promise<CryptoKey> | null = null;

function getMasterKey(): Promise<CryptoKey> {
  // Calls that come during the loading share one promise. A failed load is forgotten, so the next
  // call tries again instead of getting the old error.
  masterKey ??= loadMasterKey().catch((error) => {
    masterKey = null;
    throw error;
  });
  return masterKey;
}

/** The name is sealed in, so that one item can't pass for another. */
const sealing = (key: string, iv: Uint8Array<ArrayBuffer>) => ({
  name: 'AES-GCM',
  iv,
  additionalData: new TextEncoder().encode(key),
});

export const secureStore: SecureStore = {
  get: async (key, protection) => {
    const item = await readItem(key);
    if (!item) return null;
    if (item.prompted) await requireBiometrics(protection);
    const data = await crypto.subtle.decrypt(
      sealing(key, item.iv),
      await getMasterKey(),
      item.data,
    );
    return new TextDecoder().decode(data);
  },
  set: async (key, value, protection) => {
    if (protection) await requireBiometrics(protection);
    // AES-GCM must not meet the same IV twice under one key, so each write draws a new one and
    // stores it for decryption.
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(
      sealing(key, iv),
      await getMasterKey(),
      new TextEncoder().encode(value),
    );
    await writeItem(key, { iv, data, prompted: protection !== undefined });
  },
  setWhileRunning: (key, value) => secureStore.set(key, value),
  remove: async (key) => {
    await deleteItem(key);
  },
};

async function requireBiometrics(protection?: SecureItemPrompt): Promise<void> {
  const outcome = await deviceOwner.authenticate({ title: protection?.prompt ?? '' });
  if (outcome === 'not-enrolled') throw new Error('BIOMETRICS_NOT_ENROLLED');
  if (outcome === 'cancelled') throw new Error('BIOMETRIC_CHECK_CANCELLED');
}
