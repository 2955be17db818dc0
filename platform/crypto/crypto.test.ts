import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';

test('stretches a password as published vectors do', async () => {
  const key = await platformCrypto.pbkdf2Sha256({
    password: utf8ToBytes('password'),
    salt: utf8ToBytes('salt'),
    iterations: 4096,
    keyLength: 32,
  });
  expect(bytesToHex(key)).toBe('c5e478d59288c841aa530db6845c4c8d962893a001ce4e11a4963873aa98134a');
});

test('opens what it sealed and refuses a changed byte', async () => {
  const key = platformCrypto.randomBytes(32);
  const iv = platformCrypto.randomBytes(12);
  const sealed = await platformCrypto.aesGcmEncrypt({ key, iv, data: utf8ToBytes('secret') });
  expect(sealed).toHaveLength('secret'.length + 16);
  expect(await platformCrypto.aesGcmDecrypt({ key, iv, data: sealed })).toEqual(
    utf8ToBytes('secret'),
  );
  sealed[0] = (sealed[0] ?? 0) ^ 1;
  await expect(platformCrypto.aesGcmDecrypt({ key, iv, data: sealed })).rejects.toThrow();
});
