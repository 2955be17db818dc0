import type { Device } from '../Device';
import type { Service } from '../NativeSide';

/** What outlives the app there, by the names of the items. */
export function openSecrets(device: Device): Map<string, string> {
  return device.keep('secure store', () => new Map());
}

/** Values that the system guards; a protected one needs its owner's finger. */
export const secureStore: Service = ({ device, askOwner, countWrite }) => {
  const written = openSecrets(device);
  const items = new Map(written);
  const unwritten = new Set<string>();
  /** A change counts at once; this tells whether it, and all before it, will outlive the app. */
  const change = (key: string, value: string | undefined): boolean => {
    if (items.get(key) !== value) unwritten.add(key);
    if (value === undefined) items.delete(key);
    else items.set(key, value);
    if (unwritten.size === 0) return true;
    if (device.isSecureStoreFull) return false;
    countWrite();
    for (const name of unwritten) {
      const latest = items.get(name);
      if (latest === undefined) written.delete(name);
      else written.set(name, latest);
    }
    unwritten.clear();
    return true;
  };
  const allow = async ({ requireAuthentication }: { requireAuthentication?: boolean }) => {
    if (requireAuthentication && !(await askOwner())) {
      throw Object.assign(new Error('User canceled the authentication'), { code: 'ERR_CANCELED' });
    }
  };
  return {
    expo: {
      ExpoSecureStore: {
        canUseBiometricAuthentication: () => device.finger !== null,
        getValueWithKeyAsync: async (key: string, options: object) => {
          if (items.has(key)) await allow(options);
          return items.get(key) ?? null;
        },
        setValueWithKeyAsync: async (value: string, key: string, options: object) => {
          await allow(options);
          // The system's module doesn't ask either.
          change(key, value);
        },
        deleteValueWithKeyAsync: async (key: string) => {
          if (change(key, undefined)) return;
          throw new Error('Could not delete the item from SecureStore');
        },
      },
    },
  };
};
