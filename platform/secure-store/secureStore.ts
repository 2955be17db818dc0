import * as SecureStore from 'expo-secure-store';
import { duringOwnPrompt } from '@/platform/app-state/appState';
import { toEarlierItemName, toItemName } from './itemName';
import type { SecureItemPrompt, SecureStore as SecureStoreService } from './types';

function itemOptions(protection?: SecureItemPrompt): SecureStore.SecureStoreOptions {
  return {
    keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
    ...(protection && { requireAuthentication: true, authenticationPrompt: protection.prompt }),
  };
}

export const secureStore: SecureStoreService = {
  get: (key, protection) =>
    asking(protection, async () => {
      const earlierName = toEarlierItemName(key);
      return (
        (await read(toItemName(key), protection)) ??
        (earlierName && (await read(earlierName, protection)))
      );
    }),
  set: (key, value, protection) =>
    asking(protection, async () => {
      const name = toItemName(key);
      // To read a protected one would ask its owner.
      const earlier = protection ? undefined : await read(name).catch(() => undefined);
      await SecureStore.setItemAsync(name, value, itemOptions(protection));
      try {
        await requireWritten();
      } catch (error) {
        if (earlier !== undefined) await putBack(name, earlier).catch(() => undefined);
        throw error;
      }
    }),
  setWhileRunning: (key, value) => SecureStore.setItemAsync(toItemName(key), value, itemOptions()),
  remove: async (key) => {
    const earlierName = toEarlierItemName(key);
    // First, so that it never stands in for the newer one.
    if (earlierName) await SecureStore.deleteItemAsync(earlierName, itemOptions());
    await SecureStore.deleteItemAsync(toItemName(key), itemOptions());
  },
};

/**
 * With a full disk the system keeps a new value until the app ends, and its module calls that stored.
 * Only a deletion fails as long as anything is unwritten, even that of an item that never exists.
 */
const requireWritten = () => SecureStore.deleteItemAsync('never-stored', itemOptions());

/** A payment that is tried again must not find what the next start of the app wouldn't. */
const putBack = (name: string, earlier: string | null) =>
  earlier === null
    ? SecureStore.deleteItemAsync(name, itemOptions())
    : SecureStore.setItemAsync(name, earlier, itemOptions());

/** A missing item reads as null, and so does one whose biometrics have changed since. */
const read = (name: string, protection?: SecureItemPrompt) =>
  SecureStore.getItemAsync(name, itemOptions(protection));

/** Only protected items make the system ask for a fingerprint. */
function asking<T>(protection: SecureItemPrompt | undefined, work: () => Promise<T>): Promise<T> {
  return protection ? duringOwnPrompt(work) : work();
}
