import { ed25519 } from '@noble/curves/ed25519.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64urlnopad } from '@scure/base';

type SecureStoreFake = typeof import('@/platform/secure-store/secureStore.node');

/** Starts the app anew on a device that still holds `items`. */
function startApp(items?: SecureStoreFake['secureItems']) {
  jest.resetModules();
  const { secureItems, failSecureStore }: SecureStoreFake = jest.requireActual(
    '@/platform/secure-store/secureStore',
  );
  items?.forEach((item, key) => {
    secureItems.set(key, item);
  });
  const { getDeviceIdentity }: typeof import('./deviceIdentity') =
    jest.requireActual('./deviceIdentity');
  return { getDeviceIdentity, secureItems, failSecureStore };
}

test('one key for the life of the installation, also for two first callers at once', async () => {
  const first = startApp();
  const [a, b] = await Promise.all([first.getDeviceIdentity(), first.getDeviceIdentity()]);
  expect(b.publicKey).toBe(a.publicKey);

  const second = startApp(first.secureItems);
  expect((await second.getDeviceIdentity()).publicKey).toBe(a.publicKey);
});

test('a store that fails for a moment does not cost the device its key', async () => {
  const before = startApp();
  const { publicKey } = await before.getDeviceIdentity();

  const { getDeviceIdentity, failSecureStore } = startApp(before.secureItems);
  failSecureStore(new Error('locked'));
  await expect(getDeviceIdentity()).rejects.toThrow('locked');
  failSecureStore(null);
  expect((await getDeviceIdentity()).publicKey).toBe(publicKey);
});

test('signs the exact text', async () => {
  const { getDeviceIdentity } = startApp();
  const { publicKey, signChallenge } = await getDeviceIdentity();
  const signature = base64urlnopad.decode(await signChallenge('challenge ✓'));
  const verify = (text: string) =>
    ed25519.verify(signature, utf8ToBytes(text), base64urlnopad.decode(publicKey));
  expect(verify('challenge ✓')).toBe(true);
  expect(verify('challenge')).toBe(false);
});
