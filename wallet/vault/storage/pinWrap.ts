/*
 * Locks a wallet's master key with its PIN and opens it again. Wrapping returns the three members
 * that unwrapping later reads from `ext`; the PIN itself is not among them.
 */
import type { JsonObject } from '@/wallet/db/columns';
import { decryptRecord, encryptRecord } from '../cipherRecord';
import { deriveKeyFromPasswordNative, PBKDF2_ITERATIONS_LEGACY } from '../keyCipher';

export interface PinWrap {
  pinSalt: string;
  pinWrappedKey: string;
  pinKdfIterations: number;
}

/** The master key under a key made from the PIN, as a wallet's `ext` keeps it. */
export async function wrapMasterKey(masterKey: string, pin: string): Promise<PinWrap> {
  // Salt and iteration count are kept beside the cipher, because the PIN leads back to the same
  // key only with both.
  const { key, salt, iterations } = await deriveKeyFromPasswordNative(pin);
  return {
    pinSalt: salt,
    pinWrappedKey: await encryptRecord(masterKey, key),
    pinKdfIterations: iterations,
  };
}

export async function unwrapMasterKey(ext: JsonObject, pin: string): Promise<string> {
  const { pinSalt, pinWrappedKey, pinKdfIterations } = ext;
  if (!isText(pinSalt) || !isText(pinWrappedKey)) throw new Error('PIN_NOT_CONFIGURED');
  // A wrap stored without a count is opened with the legacy one.
  const { key } = await deriveKeyFromPasswordNative(pin, pinSalt, {
    iterations: typeof pinKdfIterations === 'number' ? pinKdfIterations : PBKDF2_ITERATIONS_LEGACY,
  });
  try {
    return await decryptRecord(pinWrappedKey, key);
  } catch {
    // A wrong PIN also yields a key, so it shows only when the record fails to open.
    throw new Error('WRONG_PIN');
  }
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}
