import type { Device } from '../Device';
import type { Service } from '../NativeSide';

/** What the app stores there, by the names of the items. */
export function openSecrets(device: Device): Map<string, string> {
  return device.keep('secure store', () => new Map());
}

/** Values that the system guards; a protected one needs its owner's finger. */
export const secureStore: Service = ({ device, askOwner, countWrite }) => {
  const items = openSecrets(device);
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
          countWrite();
          items.set(key, value);
        },
        deleteValueWithKeyAsync: async (key: string) => {
          countWrite();
          items.delete(key);
        },
      },
    },
  };
};
