import * as SecureStore from 'expo-secure-store';
import { duringOwnPrompt } from '@/platform/app-state/appState';
import { toItemName } from './itemName';
import type { SecureItemPrompt, SecureStore as SecureStoreService } from './types';

function itemOptions(protection?: SecureItemPrompt): SecureStore.SecureStoreOptions {
  return {
    keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
    ...(protection && { requireAuthentication: true, authenticationPrompt: protection.prompt }),
  };
}

export const secureStore: SecureStoreService = {
  // A missing item reads as null, and so does one whose biometrics have changed since.
  get: (key, protection) =>
    asking(protection, () => SecureStore.getItemAsync(toItemName(key), itemOptions(protection))),
  set: (key, value, protection) =>
    asking(protection, () =>
      SecureStore.setItemAsync(toItemName(key), value, itemOptions(protection)),
    ),
  remove: (key) => SecureStore.deleteItemAsync(toItemName(key), itemOptions()),
};

/** Only protected items make the system ask for a fingerprint. */
function asking<T>(protection: SecureItemPrompt | undefined, work: () => Promise<T>): Promise<T> {
  return protection ? duringOwnPrompt(work) : work();
}
