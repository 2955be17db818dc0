import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';

/** Wallets of the password version were stretched this little; their keys must still open. */
export const PBKDF2_ITERATIONS_LEGACY = 128;
export const PBKDF2_ITERATIONS_STRONG = 100_000;

const KEY_BYTES = 32;
const SALT_BYTES = 16;
const NONCE_BYTES = 12;

export interface DerivedKey {
  key: string;
  salt: string;
  iterations: number;
}

export interface CipherText {
  cipherText: string;
  nonce: string;
}

export async function deriveKeyFromPasswordNative(
  password: string,
  salt?: string,
  options: { iterations?: number } = {},
): Promise<DerivedKey> {
  const iterations = options.iterations ?? PBKDF2_ITERATIONS_STRONG;
  const saltText = salt || randomHex(SALT_BYTES);
  const key = await platformCrypto.pbkdf2Sha256({
    password: utf8ToBytes(password),
    // The text's own bytes, not the bytes it spells: every stored key was made this way.
    salt: utf8ToBytes(saltText),
    iterations,
    keyLength: KEY_BYTES,
  });
  return { key: bytesToHex(key), salt: saltText, iterations };
}

export async function aesEncrypt(plainText: string, key: string | Uint8Array): Promise<CipherText> {
  const nonce = platformCrypto.randomBytes(NONCE_BYTES);
  const sealed = await platformCrypto.aesGcmEncrypt({
    key: typeof key === 'string' ? hexToBytes(key) : key,
    iv: nonce,
    data: utf8ToBytes(plainText),
  });
  return { cipherText: bytesToHex(sealed), nonce: bytesToHex(nonce) };
}

/** Rejects when the key is wrong or the ciphertext was altered. */
export async function aesDecrypt(input: CipherText & { key: string }): Promise<string> {
  const opened = await platformCrypto.aesGcmDecrypt({
    key: hexToBytes(input.key),
    iv: hexToBytes(input.nonce),
    data: hexToBytes(input.cipherText),
  });
  return new TextDecoder().decode(opened);
}

export function generateMasterKey(): string {
  return randomHex(KEY_BYTES);
}

function randomHex(bytes: number): string {
  return bytesToHex(platformCrypto.randomBytes(bytes));
}
