import { ed25519 } from '@noble/curves/ed25519.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64urlnopad } from '@scure/base';
import { platformCrypto } from '@/platform/crypto/crypto';
import { secureStore } from '@/platform/secure-store/secureStore';

export interface DeviceIdentity {
  /** Base64url, as are the signatures. */
  publicKey: string;
  signChallenge(text: string): Promise<string>;
}

const itemKey = 'device_identity_ed25519';

let pending: Promise<DeviceIdentity> | null = null;

/** One key for the life of the installation: the server knows the device by it. */
export function getDeviceIdentity(): Promise<DeviceIdentity> {
  // Two first callers must not make two keys. A failed reading is tried again, never replaced.
  pending ??= loadIdentity().catch((error) => {
    pending = null;
    throw error;
  });
  return pending;
}

async function loadIdentity(): Promise<DeviceIdentity> {
  const stored = await secureStore.get(itemKey);
  const secretKey = stored === null ? await createSecretKey() : base64urlnopad.decode(stored);
  return {
    publicKey: base64urlnopad.encode(ed25519.getPublicKey(secretKey)),
    signChallenge: async (text) =>
      base64urlnopad.encode(ed25519.sign(utf8ToBytes(text), secretKey)),
  };
}

async function createSecretKey(): Promise<Uint8Array> {
  const secretKey = platformCrypto.randomBytes(32);
  await secureStore.set(itemKey, base64urlnopad.encode(secretKey));
  return secretKey;
}
