import type { KeyStretchInput, PlatformCrypto } from './types';

/** WebCrypto computes outside the thread that asks, in browsers and in Node alike. */
export function createSubtleCrypto(
  crypto: Pick<Crypto, 'getRandomValues' | 'subtle'>,
): PlatformCrypto {
  const { subtle } = crypto;
  const aesKey = (key: Uint8Array, usage: 'encrypt' | 'decrypt') =>
    subtle.importKey('raw', new Uint8Array(key), 'AES-GCM', false, [usage]);

  async function stretch(
    hash: 'SHA-256' | 'SHA-512',
    { password, salt, iterations, keyLength }: KeyStretchInput,
  ): Promise<Uint8Array> {
    const key = await subtle.importKey('raw', new Uint8Array(password), 'PBKDF2', false, [
      'deriveBits',
    ]);
    const algorithm = { name: 'PBKDF2', hash, salt: new Uint8Array(salt), iterations };
    return new Uint8Array(await subtle.deriveBits(algorithm, key, keyLength * 8));
  }

  return {
    randomBytes: (length) => crypto.getRandomValues(new Uint8Array(length)),
    pbkdf2Sha256: (input) => stretch('SHA-256', input),
    pbkdf2Sha512: (input) => stretch('SHA-512', input),
    aesGcmEncrypt: async ({ key, iv, data }) => {
      const algorithm = { name: 'AES-GCM', iv: new Uint8Array(iv) };
      const secret = await aesKey(key, 'encrypt');
      return new Uint8Array(await subtle.encrypt(algorithm, secret, new Uint8Array(data)));
    },
    aesGcmDecrypt: async ({ key, iv, data }) => {
      const algorithm = { name: 'AES-GCM', iv: new Uint8Array(iv) };
      const secret = await aesKey(key, 'decrypt');
      return new Uint8Array(await subtle.decrypt(algorithm, secret, new Uint8Array(data)));
    },
  };
}
