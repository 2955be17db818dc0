/*
 * Backs the phone's native crypto objects with Node's crypto module, converting between the
 * ArrayBuffers that callers pass and the byte views that Node works with. Hashing, signing and
 * secret keys are stateful: each factory call closes over its own hash, hmac or key. For the first
 * two, createHash or createHmac has to come before update and digest. Digests, derived keys and
 * cipher output are copied into fresh ArrayBuffers on their way out.
 */
import {
  type CipherGCMTypes,
  createCipheriv,
  createDecipheriv,
  createHash,
  createHmac,
  getCipherInfo,
  type Hash,
  type Hmac,
  pbkdf2Sync,
  randomFillSync,
  timingSafeEqual,
} from 'node:crypto';
import type { Service } from '../NativeSide';

type Bytes = ArrayBuffer;
type CipherArgs = {
  isCipher: boolean;
  cipherType: CipherGCMTypes;
  cipherKey: Bytes;
  iv: Bytes;
  authTagLen?: number;
};

const bytes = (data: Bytes) => new Uint8Array(data);
/**
 * The copy matters because a small Node Buffer can be a view into a shared pool, and its own
 * buffer would then be the whole pool instead of just these bytes.
 */
const toBuffer = (data: Uint8Array): ArrayBuffer => new Uint8Array(data).buffer;
const readInput = (data: Bytes | string) => (typeof data === 'string' ? data : bytes(data));

/** Node does what the phone's own library does. */
export const crypto: Service = ({ makeHybrid }) => ({
  nitro: {
    Random: () => ({
      randomFillSync: (buffer: Bytes, offset: number, size: number) => {
        // The view shares the caller's memory, so the bytes are filled in place: offset 4 and size
        // 8 change bytes 4 to 11 only.
        randomFillSync(new Uint8Array(buffer, offset, size));
        return buffer;
      },
    }),
    Utils: () => ({
      // Node throws when the two lengths differ, so false means equal length but different
      // content.
      timingSafeEqual: (a: Bytes, b: Bytes) => timingSafeEqual(bytes(a), bytes(b)),
      stringToBuffer: (text: string, encoding: BufferEncoding) =>
        toBuffer(Buffer.from(text, encoding)),
      bufferToString: (data: Bytes, encoding: BufferEncoding) =>
        Buffer.from(data).toString(encoding),
    }),
    Hash: createHashing,
    Hmac: createSigning,
    Pbkdf2: () => {
      const derive = (password: Bytes, salt: Bytes, rounds: number, size: number, hash: string) =>
        toBuffer(pbkdf2Sync(bytes(password), bytes(salt), rounds, size, hash));
      return {
        pbkdf2Sync: derive,
        // The derivation still blocks the thread; being async only turns its result into a promise
        // and its errors into rejections.
        pbkdf2: async (...args: Parameters<typeof derive>) => derive(...args),
      };
    },
    KeyObjectHandle: createSecretKey,
    Cipher: () => ({ getCipherInfo }),
    CipherFactory: () => ({
      createCipher: (args: CipherArgs) => makeHybrid('Cipher', createCipher(args)),
    }),
  },
});

function createHashing() {
  let hash: Hash;
  return {
    createHash: (name: string) => {
      // A second call starts afresh and drops whatever was fed to the former hash.
      hash = createHash(name);
    },
    update: (data: Bytes | string) => {
      hash.update(readInput(data));
    },
    // Node finishes a hash once: another update or digest throws until createHash is called again.
    digest: () => toBuffer(hash.digest()),
  };
}

function createSigning() {
  let hmac: Hmac;
  return {
    createHmac: (name: string, key: Bytes) => {
      hmac = createHmac(name, bytes(key));
    },
    update: (data: Bytes | string) => {
      hmac.update(readInput(data));
    },
    digest: () => toBuffer(hmac.digest()),
  };
}

function createSecretKey() {
  let key = new Uint8Array();
  return {
    init: (type: number | string, data: Bytes | string) => {
      // Refused before the key is touched, so a key from an earlier init stays in place.
      if (type !== 0 && type !== 'secret') throw new Error(`No keys of type ${type} yet`);
      // The slice makes a copy, so later changes to the caller's buffer don't reach the key.
      key = typeof data === 'string' ? new TextEncoder().encode(data) : bytes(data).slice();
      return true;
    },
    exportKey: () => toBuffer(key),
    getSymmetricKeySize: () => key.length,
  };
}

function createCipher({ isCipher, cipherType, cipherKey, iv, authTagLen }: CipherArgs) {
  const args = [cipherType, bytes(cipherKey), bytes(iv), { authTagLength: authTagLen }] as const;
  const cipher = isCipher ? createCipheriv(...args) : createDecipheriv(...args);
  return {
    update: (data: Bytes) => toBuffer(cipher.update(bytes(data))),
    final: () => toBuffer(cipher.final()),
    // Node has the tag only after final, and only when encrypting; a decipher has no such method
    // and gives an empty buffer.
    getAuthTag: () => toBuffer('getAuthTag' in cipher ? cipher.getAuthTag() : new Uint8Array()),
    setAuthTag: (tag: Bytes) => {
      // Only a decipher takes a tag, and it needs it before final; on a cipher the call changes
      // nothing.
      if ('setAuthTag' in cipher) cipher.setAuthTag(bytes(tag));
      return true;
    },
    setAAD: (data: Bytes) => {
      cipher.setAAD(bytes(data), { plaintextLength: 0 });
      return true;
    },
  };
}
